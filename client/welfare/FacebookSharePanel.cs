namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that invites the player to follow the game's community, and offers a gift for it.
/// </summary>
[Layout("FacebookSharePanel")]
public sealed class FacebookSharePanel : IPanel
{
    /// <summary>Raised when the player clicks "follow".</summary>
    public const int OnFollowEvent = 10002;

    /// <summary>Raised when the player collects the gift for following.</summary>
    public const int OnGetEvent = 10003;

    [Child("UIFrame/Close")]
    CButton mClose = null!;

    [Child("Follow")]
    CButton mFollow = null!;

    [Child("Get")]
    CButton mGet = null!;

    [Child("AwardScroll")]
    LoopHorizontalScrollRect mAwards = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mFollow.Clicked.Add(() => Raise(OnFollowEvent));
        mGet.Clicked.Add(() =>
        {
            mGet.Interactable = false;
            Raise(OnGetEvent);
        });
        mAwards.SetCellClass<ChallAwardItem>();
        mAwards.Fill(RewardItems.CellsOf(API.Text.GetGameConfigString("FacebookShareID")));
    }

    /// <summary>Enables the button that collects the gift, if the player can collect it now.</summary>
    public void FreshBtnState(FollowerGiftState state) => mGet.Interactable = state == FollowerGiftState.CanCollect;
}
