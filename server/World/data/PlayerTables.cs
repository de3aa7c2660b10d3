namespace Server.World;

// The rows of tables. The .tsv files say which columns they have, see Things.cs.

/// <summary>The player's progress in an achievement.</summary>
[Rows("player", "AchievementRec", "Achievements")]
public sealed partial class Achievement : IProgress;

/// <summary>The player's progress in a daily task.</summary>
[Rows("player", "DailyVitalityRec", "DailyTasks")]
public sealed partial class DailyTask : IProgress;

/// <summary>A task of the player.</summary>
[Rows("player", "TaskRecord", "Tasks")]
public sealed partial class PlayerTask : IProgress;

/// <summary>A task whose reward the player has taken.</summary>
[Rows("player", "TaskRewardRecord", "RewardedTasks")]
public sealed partial class RewardedTask;

/// <summary>A tutorial that can start. The server doesn't fill this table.</summary>
[Rows("player", "GuideCanRec", "ReadyGuides")]
public sealed partial class ReadyGuide;

/// <summary>How often the player has done something since their first day, such as winning a fight.</summary>
[Rows("player", "total_rec", "Totals")]
public sealed partial class Total;

/// <summary>The player's progress in an activity.</summary>
[Rows("player", "activity_rec", "Activities")]
public sealed partial class ActivityProgress : IProgress;

/// <summary>A prize of an activity that the player has taken.</summary>
[Rows("player", "activity_award_rec", "TakenPrizes")]
public sealed partial class TakenPrize;

/// <summary>A contest that is taking place.</summary>
[Rows("player", "DynamicActivityRec", "Contests")]
public sealed partial class Contest;

/// <summary>The reward of an era that has begun, and whether the player has taken it.</summary>
[Rows("player", "WorldTrendRewardRec", "EraRewards")]
public sealed partial class EraReward;

/// <summary>A player level whose gift from the game hall the player has taken.</summary>
[Rows("player", "BJ_NoteLevelRec", "HallMemberGifts")]
[Rows("player", "BJ_NoteLevelRecForQQ", "HallUserGifts")]
public sealed partial class HallLevelGift;

/// <summary>A daily gift that the player has taken.</summary>
[Rows("player", "month_reward_rec", "TakenDailyGifts")]
public sealed partial class TakenDailyGift;

/// <summary>A welcome gift that the player has taken.</summary>
[Rows("player", "week_reward_rec", "TakenWelcomeGifts")]
public sealed partial class TakenWelcomeGift;

/// <summary>A stage of the hero challenge whose reward the player has taken.</summary>
[Rows("player", "general_reward_rec", "TakenStageRewards")]
public sealed partial class TakenStageReward;

/// <summary>A gift code that the player has used.</summary>
[Rows("player", "gift_code_rec", "UsedGiftCodes")]
public sealed partial class UsedGiftCode;

/// <summary>A payout of a purchase that the player has taken.</summary>
[Rows("player", "plan_step_rec", "TakenPayouts")]
public sealed partial class TakenPayout;

/// <summary>Another player in a list of friends, contacts, blocked players or friend requests.</summary>
[Rows("player", "friend_rec", "Friends")]
[Rows("player", "contact_rec", "Contacts")]
[Rows("player", "blacklist_rec", "BlockedPlayers")]
[Rows("player", "friend_apply_rec", "FriendRequests")]
public sealed partial class Acquaintance;

/// <summary>A private chat message that the player may not have received yet.</summary>
[Rows("player", "chat_waiting", "WaitingMessages")]
public sealed partial class WaitingMessage;

/// <summary>A mail to the player.</summary>
[Rows("player", "system_mail_rec", "Mails")]
public sealed partial class Mail;

/// <summary>A kind of notification outside of the game, and whether the player has switched it off.</summary>
[Rows("player", "push_event_rec", "PushNotices")]
public sealed partial class PushNotice;

/// <summary>64 marks that say that something is new for the player, one bit each.</summary>
[Rows("player", "red_note_rec", "RedPointMarks")]
public sealed partial class RedPointMarks;

/// <summary>
/// A portrait that the player owns: the one from their first login, or that of an evolved hero, which then has the
/// picture of the hero's new card.
/// </summary>
[Rows("player", "PlayerDysPhotoRec", "Portraits")]
public sealed partial class Portrait;

/// <summary>A portrait frame that the player owns.</summary>
[Rows("player", "head_frame_rec", "PortraitFrames")]
public sealed partial class PortraitFrame;

/// <summary>
/// A kind of medal that the player owns. How many copies they have is in their <see cref="Holdings.Bag"/>.
/// </summary>
[Rows("player", "player_medal_rec", "Medals")]
public sealed partial class Medal;

/// <summary>A look that the player owns for cities, armies or ships.</summary>
[Rows("player", "style_rec_new", "Looks")]
public sealed partial class Look;

/// <summary>An effect that a player or a city has for some time.</summary>
[Rows("player", "buff_rec", "Buffs")]
public sealed partial class ActiveBuff;
