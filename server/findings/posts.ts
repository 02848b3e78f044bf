/*
 * Answers the endpoints for snapshots: posts with photos, which colleagues like and comment on.
 * The posts of a group stand in one table, filled with 500 samples, and likes and comments are
 * kept inside the post itself. Reading turns a stored post into a row or a detail for the caller,
 * where the set of likes becomes a count and a flag. Likes and comments change the stored post
 * that `find` returns.
 */
import { FileInModule } from '@/core/enums'
import type { Post, PostComment, PostRow } from '@/features/snapshots/posts'
import { endpoints, refuse, type Call } from '../lib/api'
import { sampleFiles, saveFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { isManager, persons, reference, type Person } from '../lib/persons'
import { dateTime, dice, idOf, inDays, paged, table } from '../lib/store'

const words = `
罐区巡检路上的日出 | 夜班最后一圈，甲醇罐区的天刚亮，液位和压力都正常。
新装的洗眼器 | 水压试过了，离装卸口只有十步，大家记住位置。
工具归位真舒服 | 每把扳手都有自己的轮廓，少一把一眼就看得出来。
应急演练比上次快了两分钟 | 集合、点名、关阀都很顺，疏散路线牌还可以再大一些。
雨后检查排水沟 | 落叶清了两袋，雨水切断阀开关灵活。
这样堆放很危险 | 空桶挡住了消火栓，已和当班同事一起挪开，希望不要再出现。
老师傅的点检本 | 三十年的笔记，哪台泵爱漏、哪个阀门难关都写着。
废水站的锦鲤 | 出水养鱼第三年，最大的一条有半米长。
安全帽也要定期换 | 看看帽壳内侧的日期，超过两年半就去领新的。`

const replies = ['记下了，谢谢提醒！', '拍得真好。', '我们车间也这样试试。', '位置很显眼，赞。', '下次演练算我一个。']

interface StoredPost {
  Title: string
  Content: string
  Files: FileRecord[]
  Author: Person
  PublishDate: string
  /** The ids of those who like it. */
  likes: Set<string>
  /** The newest first. */
  comments: PostComment[]
}

const posts = table('SnapshotId', (group: Group): StoredPost[] => {
  const luck = dice('posts' + group.GroupId)
  const lines = words.trim().split('\n')
  const { all } = persons(group)
  // The nine texts repeat, so place 9 shows the first again. The post at place 0 gets 24 comments,
  // enough to need several pages, and the others 0 to 4.
  return Array.from({ length: 500 }, (_, place) => {
    const [Title = '', Content = ''] = lines[place % lines.length]!.split(' | ')
    const author = luck.pick(all)
    // Three posts a day, newest first: places 0, 1 and 2 fall on yesterday at 18:20, 14:20 and
    // 10:20, and place 3 on the day before at 18:20.
    const date = inDays(-1 - Math.floor(place / 3), `${18 - 4 * (place % 3)}:20:00`)
    // The same name can be drawn twice. The Set below drops the repeats, so a post may have fewer
    // photos than were drawn, but at least one.
    const names = Array.from({ length: luck.number(1, 4) }, () => `随拍${luck.number(1, 40)}`)
    return {
      Title,
      Content,
      Files: sampleFiles({ group, author, module: FileInModule.Affair, date }, ...new Set(names)),
      Author: author,
      PublishDate: date,
      likes: new Set(Array.from({ length: luck.number(0, 20) }, () => luck.pick(all).PersonnelId)),
      comments: Array.from({ length: place ? luck.number(0, 4) : 24 }, (_, number) => ({
        SnapshotCommentId: idOf(`comment${place}` + group.GroupId, number),
        CreatePerson: reference(luck.pick(all)),
        Comment: luck.pick(replies),
      })),
    }
  })
})

const find = ({ group, params }: Call) => posts(group).get(params.SnapshotId)

const liking = ({ person }: Call, { likes }: StoredPost) => ({
  LikeCount: likes.size,
  Liked: likes.has(person.PersonnelId),
})

/**
 * Files[0] is the cover; a post without files gets ''.
 */
const row = (call: Call, post: StoredPost & { SnapshotId: string }): PostRow => ({
  SnapshotId: post.SnapshotId,
  Title: post.Title,
  Img: post.Files[0]?.FileUrl ?? '',
  CreatePerson: reference(post.Author),
  ...liking(call, post),
})

/**
 * Decides both the CanEdit that is shown and the refusal in DeleteSnapshot, so the two agree.
 */
const mayDelete = ({ person }: Call, { Author }: StoredPost) =>
  Author.PersonnelId === person.PersonnelId || isManager(person)

/**
 * Shared by all groups and only counted up, so no two comments made in one run get the same
 * number.
 */
let made = 0

export default endpoints('/and/Snapshot/', {
  GetSnapshots: (call) => paged(posts(call.group).all, call.params, (post) => row(call, post)),
  GetSnapshot(call): Post {
    const post = find(call)
    const { SnapshotId, Title, Content, Files, Author, PublishDate, comments } = post
    return {
      SnapshotId,
      Title,
      Content,
      Imgs: Files,
      Publisher: { ...reference(Author), Job: Author.Job, Phone: Author.Phone },
      PublishDate,
      CommentsCount: comments.length,
      CanEdit: mayDelete(call, post),
      ...liking(call, post),
    }
  },
  // Liking twice changes nothing, as the ids are a Set. `void` keeps that Set out of the answer.
  LikeSnapshot: (call) => void find(call).likes.add(call.person.PersonnelId),
  GetCommens(call) {
    const { comments } = find(call)
    const { StartSnapshotCommentId, Top } = call.params
    // One past the comment that the caller saw last. If that is missing or unknown, findIndex
    // gives -1 and the page starts at 0. Going by id and not by position, the pages don't shift
    // when a new comment is put in front.
    const start = comments.findIndex(({ SnapshotCommentId }) => SnapshotCommentId === StartSnapshotCommentId) + 1
    // A Top that is absent, 0 or not a number means 10.
    return comments.slice(start, start + (Number(Top) || 10))
  },
  CommentSnapshot(call): PostComment {
    const { Comment } = call.params
    // Blanks alone are refused, but the comment is stored as it was typed.
    if (!Comment?.trim()) throw refuse('请输入评论！')
    const comment = {
      SnapshotCommentId: idOf('new comment' + call.group.GroupId, ++made),
      CreatePerson: reference(call.person),
      Comment,
    }
    // Put in front, since the comments are kept newest first and the pages run from there.
    find(call).comments.unshift(comment)
    return comment
  },
  DeleteSnapshot(call) {
    if (!mayDelete(call, find(call))) throw refuse('只能删除自己发布的内容！')
    posts(call.group).remove(call.params.SnapshotId)
  },
  AddSnapshot(call): PostRow {
    const { Title, Content } = call.params
    // Checked before the files are saved, so a refused post leaves none behind.
    if (!Title || !Content || !call.files.length) throw refuse('请上传图片并填写标题和感想！')
    const Files = saveFiles(call, [], FileInModule.Affair)
    const post = { Title, Content, Files, Author: call.person, PublishDate: dateTime(), likes: new Set<string>() }
    // The row is made of what `add` returns, because the post has no SnapshotId before that.
    return row(call, posts(call.group).add({ ...post, comments: [] }))
  },
})
