namespace Ordovan.GameLogic.RedPoint;

/// <summary>A red point for a page of the game hall's gifts. It shows that the player can collect a gift.</summary>
public abstract class HallRedPoint(RedPointType type, HallGifts gifts, int page) : BaseRedPoint(type)
{
    public override void Init()
    {
        gifts.Keep(Subscriptions, QueueCheck);
        Follow(gifts.Properties);
    }

    protected override bool IsOn()
    {
        if (page == HallGifts.Daily)
            CheckAgainIn(HallDays.SecondsLeft(GameTime.GetServerTimestamp));
        return gifts.CanCollect(page);
    }
}

/// <summary>Whether the player can collect the welcome gift for members of the game hall.</summary>
public sealed class BDNoobRedPoint() : HallRedPoint(RedPointType.BD_Noob, new BlueDiamondGifts(), HallGifts.Welcome);

/// <summary>Whether the player can collect a daily gift for members of the game hall.</summary>
public sealed class BDDiaryGiftRedPoint()
    : HallRedPoint(RedPointType.BD_DiaryGift, new BlueDiamondGifts(), HallGifts.Daily);

/// <summary>Whether the player can collect a gift for their level, which members of the game hall get.</summary>
public sealed class BDUpgradeGiftRedPoint()
    : HallRedPoint(RedPointType.BD_UpgradeGift, new BlueDiamondGifts(), HallGifts.Levels);

/// <summary>Whether the player can collect the welcome gift for everybody in the game hall.</summary>
public sealed class QQDTNoobRedPoint() : HallRedPoint(RedPointType.QQDT_Noob, new QQGifts(), HallGifts.Welcome);

/// <summary>Whether the player can collect a daily gift for everybody in the game hall.</summary>
public sealed class QQDTDiaryGiftRedPoint() : HallRedPoint(RedPointType.QQDT_DiaryGift, new QQGifts(), HallGifts.Daily);

/// <summary>Whether the player can collect a gift for their level, which everybody in the game hall gets.</summary>
public sealed class QQDTUpgradeGiftRedPoint()
    : HallRedPoint(RedPointType.QQDT_UpgradeGift, new QQGifts(), HallGifts.Levels);
