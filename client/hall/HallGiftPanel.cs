namespace Ordovan.GameLogic.UI;

/// <summary>The panel with the gifts of the game hall, a page for each kind.</summary>
public abstract class HallGiftPanel : FFBasePanel
{
    /// <summary>Raised with the gift that the player collects.</summary>
    public const int Take = 20001;

    [Child("Close")]
    CButton mCloseBtn = null!;

    [Child("FF/Menu")]
    CustomToggleGroup mMenu = null!;

    [Child("FF/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    HallGifts? gifts;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mScroll.SetCellClass<HallGiftCell>();
        Forward(mScroll, HallGiftCell.Take, Take);
        mMenu.Register(_ => Show());
    }

    /// <summary>Opens the first page that has a gift to collect, or the welcome page if there is none.</summary>
    public void Open(HallGifts newGifts)
    {
        gifts = newGifts;
        mMenu.SetIndex(Enumerable.Range(0, HallGifts.Pages).FirstOrDefault(newGifts.CanCollect));
        Show();
    }

    public void Show()
    {
        if (gifts is null)
            return;
        mScroll.Fill(gifts.GetPage(mMenu.CurentIndex));
        // A new day brings new gifts.
        var now = GameTime.GetServerTimestamp;
        Countdown.Start(mScroll, now + HallDays.SecondsLeft(now), onEnd: Show, onChange: static _ => { });
    }
}

/// <summary>A gift, with the button that collects it.</summary>
[Layout("HallGiftCell")]
public sealed class HallGiftCell : ScrollCellBase
{
    /// <summary>Raised with the gift that the player collects.</summary>
    public const int Take = 20001;

    [Child("Name")]
    CText mName = null!;

    [Child("ItemScroll")]
    LoopHorizontalScrollRect mItems = null!;

    [Child("BtnGet")]
    CButton mGet = null!;

    [Child("BtnGet/Text")]
    CText mGetText = null!;

    public override void Init()
    {
        base.Init();
        mItems.SetCellClass<ActivityAwardLoopScrollItem>();
        mGet.Clicked.Add(() =>
            SingleRequest.Send(mGet.Owner, () => (m_data as HallGift)?.State, () => Raise(Take, m_data))
        );
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not HallGift gift)
            return;
        mName.text = gift.Name;
        mItems.Fill(RewardItems.Of(gift.Reward));
        gift.State.Show(mGet, mGetText);
    }

    public override void Destroy()
    {
        mItems.ClearCells(true);
        base.Destroy();
    }
}
