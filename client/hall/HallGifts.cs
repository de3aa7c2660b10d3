using static Common.GetAwardState;

namespace Ordovan.GameLogic.Service;

/// <summary>A gift of the game hall: its name, its reward, and the message that collects it.</summary>
/// <param name="Level">The player level that the gift is for, or 0.</param>
public sealed record HallGift(string Name, string Reward, GetAwardState State, int Message, int Level = 0);

/// <summary>
/// The gifts of the game hall by page. The player's properties and the record of collected gifts decide which of them
/// can be collected.
/// </summary>
public abstract class HallGifts
{
    // The numbers of the pages in the window with the gifts.
    public const int Welcome = 0;
    public const int Daily = 1;
    public const int Levels = 2;
    public const int Pages = 3;

    protected static DBlueJewelModuleInfo? Table => Tables.Get<DBlueJewelModuleSer>()?.GetData()?.FirstOrDefault();
    protected static long Now => GameTime.GetServerTimestamp;

    public abstract List<HallGift> GetPage(int page);

    /// <summary>The player's properties that decide which gifts can be collected.</summary>
    public abstract string[] Properties { get; }

    /// <summary>Loads the record of the gifts that the player has collected, and keeps it up to date.</summary>
    public abstract void Keep(Subscriptions subscriptions, Action changed);

    public bool CanCollect(int page) => GetPage(page).Exists(static gift => gift.State == ACT_AWARD_STATE_CAN);

    protected static string Name(string key, params object[] arguments) => API.Text.GetUIString(key, arguments);
}

/// <summary>The gifts for everybody who plays through the game hall.</summary>
public sealed class QQGifts : HallGifts
{
    readonly QQNoteLVRecord collected = new();

    public override string[] Properties =>
        [RolePropertyManager.BJ_IsDrawNewGiftForQQ, RolePropertyManager.BJ_CurDrawTimeForQQ, RolePropertyManager.LEVEL];

    public override void Keep(Subscriptions subscriptions, Action changed) => subscriptions.Keep(collected, changed);

    public override List<HallGift> GetPage(int page) =>
        Table is not { } table
            ? []
            : page switch
            {
                Welcome =>
                [
                    new(
                        Name("UI_WMenu_0"), // "Welcome gift"
                        table.NewHandAwardIdForQQ,
                        RewardStates.Of(isCollected: API.Role.BJIsDrawNewGiftForQQ == TableFlag.Yes, isEarned: true),
                        ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW_FORQQ
                    ),
                ],
                Daily =>
                [
                    new(
                        Name("UI_WMenu_1"), // "Daily gift"
                        table.EverydayIdForQQ,
                        RewardStates.Of(isCollected: !HallDays.IsNew(API.Role.BJCurDrawTimeForQQ, Now), isEarned: true),
                        ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_EVERYDAY_FORQQ
                    ),
                ],
                _ => table.PlayerLevelGiftForQQ.ConvertAll(gift => new HallGift(
                    Name("UI_Hall_Level", gift.ItemName),
                    gift.ItemVaule.ToString(),
                    RewardStates.Of(
                        isCollected: collected.Obtained(gift.ItemName),
                        isEarned: API.Role.Level >= gift.ItemName
                    ),
                    ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_DRAW_FORQQ,
                    gift.ItemName
                )),
            };
}

/// <summary>
/// The gifts for paying members of the game hall. The daily gifts grow with the level of the membership.
/// </summary>
public sealed class BlueDiamondGifts : HallGifts
{
    readonly BJNoteLVRecord collected = new();

    public override string[] Properties =>
        [
            RolePropertyManager.BJ_Type,
            RolePropertyManager.BJ_Level,
            RolePropertyManager.BJ_IsYear,
            RolePropertyManager.BJ_IsDrawNewGift,
            RolePropertyManager.BJ_CurDrawTime,
            RolePropertyManager.BJ_CurDrawTime1,
            RolePropertyManager.BJ_CurDrawTime2,
            RolePropertyManager.LEVEL,
        ];

    public override void Keep(Subscriptions subscriptions, Action changed) => subscriptions.Keep(collected, changed);

    static bool IsMember => HallMembership.IsMember(API.Role.BjType, API.Role.BJLevel);

    public override List<HallGift> GetPage(int page) =>
        Table is not { } table
            ? []
            : page switch
            {
                Welcome =>
                [
                    new(
                        Name("UI_WMenu_0"), // "Welcome gift"
                        table.NewHandAwardId,
                        RewardStates.Of(isCollected: API.Role.BJIsDrawNewGift == TableFlag.Yes, isEarned: IsMember),
                        ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW
                    ),
                ],
                Daily => GetDailyGifts(),
                _ => table.PlayerLevelGift.ConvertAll(gift => new HallGift(
                    Name("UI_Hall_Level", gift.ItemName),
                    gift.ItemVaule ?? "",
                    RewardStates.Of(
                        isCollected: collected.Obtained(gift.ItemName),
                        isEarned: IsMember && API.Role.Level >= gift.ItemName
                    ),
                    ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_GIFT,
                    gift.ItemName
                )),
            };

    /// <summary>Returns today's gifts, and a preview of those for higher membership levels.</summary>
    static List<HallGift> GetDailyGifts()
    {
        var levels = Tables.Get<DBlueJewelModuleSer>()?.GetBJLevelReward() ?? [];
        var ownLevel = Math.Max(1, API.Role.BJLevel);
        var giftsOfToday = Array.Find(levels, level => level.BJLevel == ownLevel) is { } ownGifts
            ? GetGiftsOfToday(ownGifts)
            : [];
        var previews = levels
            .Where(level => level.BJLevel > ownLevel)
            .Select(static level => new HallGift(
                Name("UI_Hall_Membership", level.BJLevel),
                level.NormalId,
                ACT_AWARD_STATE_CANNOT,
                ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_EVERYDAY_GIFT
            ));
        return [.. giftsOfToday, .. previews];
    }

    /// <summary>
    /// Returns today's three gifts: one for all members, one for the more expensive membership, and one for members who
    /// have paid for a year.
    /// </summary>
    /// <param name="gifts">The gifts for the level of the player's membership.</param>
    static HallGift[] GetGiftsOfToday(BJGiftInfo gifts)
    {
        return
        [
            Gift(
                "UI_WMenu_1", // "Daily gift"
                gifts.NormalId,
                isForMembership: true,
                API.Role.BJCurDrawTime,
                ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_EVERYDAY_GIFT
            ),
            Gift(
                "UI_Hall_Luxury",
                gifts.LuxuryId,
                API.Role.BjType == BJType.BJ_LUXURY,
                API.Role.BJLuxuryCurDrawTime,
                ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LUXURY_GIFT
            ),
            Gift(
                "UI_Hall_Year",
                gifts.YearCardId,
                API.Role.BJIsYear == TableFlag.Yes,
                API.Role.BJAnnualCurDrawTime,
                ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_YEARCARD_GIFT
            ),
        ];

        static HallGift Gift(string name, string reward, bool isForMembership, long lastTaken, int message)
        {
            var isEarned = IsMember && isForMembership;
            var isCollected = isEarned && !HallDays.IsNew(lastTaken, Now);
            return new(Name(name), reward, RewardStates.Of(isCollected, isEarned), message);
        }
    }
}
