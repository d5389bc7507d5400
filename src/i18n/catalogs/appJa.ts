import type { MessageCatalog } from './MessageCatalog';

/** Merged last: texts that the mobile catalog does not hold. */
export const appJa: MessageCatalog = {
  'aiAssistant.compose.preview.originalContent.title': '元の文章',
  'aiAssistant.compose.preview.use': 'この文章を使う',
  'compose.instagram.goesOutWithout': '{profilesList}では利用できないため、付けずに公開されます',
  'compose.instagram.sharetoFeed.label': '動画をプロフィールのフィードにシェア',
  'compose.instagram.sharetoFeed.title': 'フィードにシェア',
  'compose.tiktok.aiGenerated.label': '動画に「AI生成」ラベルを付ける',
  'compose.tiktok.promotionalContent.hint':
    '「自社ブランド」と「ブランドコンテンツ」の両方をオンにすると、「自社ブランド」は無視され、動画には「ブランドコンテンツ」のラベルが付きます。',
  'compose.tiktok.promotionalContent.title': 'プロモーションコンテンツ',
  'compose.tiktok.ttoInviteLink.hint':
    'このリンクは、TikTokアカウント（クリエイター）がTikTok One（TTO）クリエイターマーケットプレイスのキャンペーンに招待され、参加している場合にのみ有効です。',
  'compose.tiktok.ttoInviteLink.label': 'TikTok One（TTO）の招待リンク',
  'compose.approval.unfinished':
    '{type, select, WORKFLOW{ワークフローを選択してください。未選択のままでは、承認に回されません。} other{承認者を選択してください。未選択のままでは、承認に回されません。}}',
  'engage.conversationDetail.aiAssistant.': '翻訳',
  'compose.changedByOthers.message':
    'この投稿を開いた後に、ほかのメンバーが投稿を変更しました。あなたの内容で置き換えますか？',
  'compose.changedByOthers.replace': '置き換える',
  'compose.changedByOthers.title': '投稿が変更されています',
  'compose.channelGone': 'この投稿のアカウントは接続が解除されているため、編集できません。',
  'compose.earlierVersion.message': '変更前の投稿はすでに送信されています。この投稿も送信しますか？',
  'compose.earlierVersion.send': '送信する',
  'compose.earlierVersion.title': 'すでに送信済みです',
  'compose.editedPostGone': '投稿はすでに削除されています。変更した内容は、新しい投稿として続けられます。',
  'compose.editResumed': '前回保存していなかった変更を表示しています。',
  'compose.lostChannels.message': '{profilesList}は接続が切れているため、この投稿を公開できません。',
  'compose.lostChannels.removed': '削除されたアカウント',
  'compose.lostChannels.takeOut': '外す',
  'compose.mediaFailed.goOn': '付けずに続ける',
  'compose.mediaFailed.message': 'アップロードに失敗したメディアを付けずに続けますか？',
  'compose.mediaFailed.title': '追加できなかったメディアがあります',
  'compose.mediaGone': 'この投稿のメディアの一部はすでに削除されているため、取り除きました。',
  'compose.notEditable': 'この投稿は編集できなくなりました。変更した内容は、新しい投稿として続けられます。',
  'compose.publishNow': '今すぐ公開',
  'compose.storiesUnsupported': 'このデバイスでは現在、ストーリーズを編集できません。',
  'compose.textsUnsaved.goOn': '保存せずに続ける',
  'compose.textsUnsaved.message': '画像に付けたテキストがまだ保存されていません。保存せずに続けますか？',
  'compose.textsUnsaved.title': '保存されていないテキストがあります',
  'compose.unfinishedItem':
    '「{item}」はまだ追加されていません。入力欄を開き、キーボードの送信キーで追加してください。',
  'conversation.changeState':
    '{convState, select, OPEN{再開する} CLOSE{完了にする} SNOOZED{スヌーズする} other{再開する}}',
  'conversation.stateWithCount': '{state}（{count}）',
  'conversation.unread': '未読',
  'draft.older': '以前の下書きがあります。',
  'draft.older.add': '追加する',
  'draft.unkept':
    '入力した内容をデバイスに保存できません。空き容量が足りない可能性があります。アプリを終了する前に送信してください。',
  'engage.message.reaction':
    '{type, select, PRAISE{お祝い} EMPATHY{大好き} INTEREST{参考になる} APPRECIATION{応援} ENTERTAINMENT{面白い} LOVE{超いいね！} WOW{すごいね} HAHA{うけるね} SORRY{悲しいね} ANGRY{ひどいね} other{いいね！}}',
  'engage.message.recommendationOf': '{recommendation}{name}',
  'engage.newWords': '新しいメッセージが届いています。もう一度ご確認ください。',
  'engage.replyBox.dmLink': 'ダイレクトメッセージのリンク',
  'engage.reply.answeredMeanwhile':
    'ほかのメンバーがすでに返信しています。送信する前に、会話をご確認ください。',
  'engage.reply.tooManyMedias':
    '{max, plural, =0{この会話にはメディアを送信できません。返信するには、メディアを取り除いてください。} =1{この返信に付けられるメディアは1件のみです。ほかのメディアを取り除いてください。} other{この返信に付けられるメディアは#件までです。ほかのメディアを取り除いてください。}}',
  'engage.reply.unsure': 'すでに送信されている可能性があります。もう一度送信する前に、会話をご確認ください。',
  'engage.sectionConversationGone': 'この会話は完了または移動されたため、ここには表示されません。',
  'engage.unrunMacro.description':
    'メモは保存されましたが、マクロの操作が実行されていない可能性があります：{actions}',
  'engage.unrunMacro.dismiss': '閉じる',
  'engage.unrunMacro.run': '今すぐ実行',
  'failure.interrupted': '完了する前にアプリが終了したか、ログアウトしました。',
  'failure.more': 'ほか{count}件',
  'failure.open': '開く',
  'failure.post': '{network} {channel}「{words}」',
  'failure.title':
    '{what, select, reply{要確認の返信：{name}} privateReply{要確認の返信：{name}} note{要確認のメモ：{name}} macro{要確認のマクロ：{name}} post{要確認の投稿：「{name}」} other{要確認：{name}}}',
  'kit.chosenDay': '選択中',
  'kit.close': '閉じる',
  'kit.foldCalendar': '月表示・週表示を切り替える',
  'kit.next': '次へ',
  'kit.openMedia': 'メディアを開く',
  'kit.openMenu': 'メニューを開く',
  'kit.previous': '前へ',
  'kit.rangeEnd': '終了日',
  'kit.rangeStart': '開始日',
  'kit.typeTime': '時刻の入力・時計での選択を切り替える',
  'login.linkUnusable': 'このログインリンクは使用できません。新しいリンクを取得してください。',
  'login.otherAccount.agree': '削除してログイン',
  'login.otherAccount.message':
    '開いたリンクから、このアカウントでログインします。このデバイスに残っている、別のアカウントの未送信のテキストは削除されます。',
  'login.otherAccount.title': '別のアカウントでログインしますか？',
  'login.sessionEnded': 'セッションの有効期限が切れました。もう一度ログインしてください。',
  'media.pickers.failed': '写真を開けませんでした。アプリを再起動してから、もう一度お試しください。',
  'media.uploadsCutOff':
    'アップロード中にアプリが終了したため、一部のメディアを追加できませんでした。もう一度追加してください。',
  'mediaUploadItem.unsupported': 'この形式のメディアには対応していません',
  'notesEditor.send': 'メモを追加',
  'page.back': '戻る',
  'pageFailed.description': '問題が発生しました。もう一度お試しいただくか、前の画面に戻ってください。',
  'pageFailed.title': 'このページを表示できませんでした',
  'planner.noProjects': 'プロジェクトはありません',
  'planner.projectGone': 'このプロジェクトは表示できなくなりました。',
  'postDetail.approvedByOne': '承認しました。この投稿の公開には、さらに承認が必要です。',
  'postDetail.changed': 'この投稿は変更されています。もう一度ご確認ください。',
  'publish.tiktokShare.title': 'TikTokでシェア',
  reload: '再読み込み',
  'socialShare.accessDenied.alert.content':
    '{socialNetwork, select, instagram{Instagram} tiktok{TikTok} other{}}でシェアするには、写真ライブラリへのアクセスをTallowmereに許可してください。',
  'socialShare.accessDenied.alert.title': 'アクセスが許可されていません',
  'socialShare.accessDenied.appStore': 'App Store',
  'socialShare.accessDenied.googleStore': 'Google Playストア',
  'socialShare.appNotInstalled.alert.content':
    'お使いのデバイスに{type, select, instagram{Instagram} other{TikTok}}アプリがインストールされていないようです。続けるには、{store}からアプリをダウンロードしてください。',
  'socialShare.appNotInstalled.alert.title': 'アプリがインストールされていません',
  'socialShare.tiktokShare.content':
    '• TikTokに正しいアカウントでログインしていることをご確認ください。\\n • メディアをデバイスに保存しました。',
  'socialShare.tiktokShare.cta': '投稿に進む',
  'socialShare.tiktokShare.draftContent':
    '• TikTokに正しいアカウントでログインしていることをご確認ください。\\n • TikTokの下書きに投稿を保存しました。',
  'socialShare.tiktokShare.title': 'ご確認ください',
  'planner.dayWithPosts': '投稿あり',
  'planner.loadFailed':
    '{failedLoad, select, more{これ以上の投稿を読み込めませんでした。} refresh{投稿を読み込めませんでした。} other{}}',
  'planner.sectionOnWeb': 'このセクションはウェブ版でご覧いただけます。',
  'spaceHome.tabs.spoken': '{title}、タブ、{count}個中{position}個目',
  'startFailed.description': '接続を確認してから、もう一度お試しください。',
  'startFailed.title': '読み込めませんでした',
  'textSent.earlierVersion':
    '先ほど送信した内容は届いていました。この内容も送信する場合は、もう一度送信してください。',
  'textSent.unsure':
    '先ほど送信した内容が届いたかどうかを確認できません。上のメッセージをご確認のうえ、もう一度お試しください。',
  tryAgain: '再試行',
};
