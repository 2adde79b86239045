/*
 * Names the events of the client-wide bus, which casts each value to int, both as the key of its
 * handler table and as the MsgId that handlers read.
 */
namespace DravGame;

/// <summary>Messages of <see cref="MessageManager"/>. Scripts use the names; the order decides the numbers.</summary>
public enum MessageLocal
{
    /// <summary>
    /// Counting starts at 0, so TASK_UPDATE is 6; inserting a name shifts the number of each later
    /// one.
    /// </summary>
    BAG_UPDATE, BAG_USE, BAG_SELL, TREASURY_USE, ACHIEVEMENT_UPDATE, ACHIEVEMENT_HERO_UPDATE, TASK_UPDATE,
    TASK_FINISH, MAIL_UPDATE, MAIL_READ, CHAT_MESSAGE, HERO_UPDATE, HISTORYLOG_UPDATE, STATISTIC_UPDATE,
    FACELOOK_UPDATE, LoginSuccesss, SwitchAccount, UserCancelAccount, FIRST_MODIFY_NAME, PingUpdate,
    DispatchLocalOp, BeginnerlevelChooseHero, BattleWillStart, BattleFinished, RequestExitBattle,
    RoomPlayerInfoRefresh, RoomInfoRefresh, FriendListNotify, FriendAddNotify, FriendReplyNotify,
    FriendInviteTeamNotify, UpdateApplyList, UpdateFriendList, FriendBlackListChange, FriendIgnoreListChange,
    FriendSearchNotify, CanntConnectPatchserver, ReConnectPatchserver, ServerListUpdate, GameError,
    GameLogout, LoadingStatusChange, TrainHeroSelect, INTRO_UI_INIT, NoviceTeachingPanelClose,
    GetBattleGuildList, TableHotUpdate, HeroIntroSkinChange, OpenMicError, SelectServer, RefreshBind,
    RefreshRecruitPanel, RefreshRecruitCode, RefreshAcceptRecruit, GetRecruitReward, OpenSettingPanel,
    /// <summary>
    /// As the last entry, NUM equals the number of messages before it, 60, as long as new names go
    /// in front of it.
    /// </summary>
    CloseSettingPanel, OpenInfoPanel, CloseInfoPanel, RefreshMallRedDotState, NUM,
}
