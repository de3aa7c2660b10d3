namespace Ordovan.GameLogic.RedPoint;

/// <summary>A page of the game hall's gifts has one that can be taken.</summary>
public sealed class HallRedPoint(RedPointType type, HallGifts gifts, int page) : BaseRedPoint(type)
{
    /// <summary>Those of both windows.</summary>
    public static HallRedPoint[] All =>
    [
        new(RedPointType.BD_Noob, new BlueDiamondGifts(), HallGifts.Welcome), new(RedPointType.BD_DiaryGift, new BlueDiamondGifts(), HallGifts.Daily),
        new(RedPointType.BD_UpgradeGift, new BlueDiamondGifts(), HallGifts.Levels), new(RedPointType.QQDT_Noob, new QQGifts(), HallGifts.Welcome),
        new(RedPointType.QQDT_DiaryGift, new QQGifts(), HallGifts.Daily), new(RedPointType.QQDT_UpgradeGift, new QQGifts(), HallGifts.Levels),
    ];

    public override void Init()
    {
        gifts.Keep(Subscriptions, Changed);
        Follow(gifts.Properties);
    }

    protected override bool Waits()
    {
        if (page == HallGifts.Daily) LookIn(HallDays.SecondsLeft(GameTime.GetServerTimestamp));
        return gifts.Waits(page);
    }
}
