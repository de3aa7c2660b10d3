/*
 * Draws one guest in a seat and reports clicks on them to the surrounding window. OnStart attaches
 * a single click handler, and Show stores the guest and redraws the seat. The handler reads the
 * stored guest at the moment of the click, so it follows later calls of Show without being
 * attached again.
 */
using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>A seat at the pub's table, and its guest.</summary>
public sealed class CardRecuitSubUI(SceneObject root) : ISubUI(root)
{
    const float FadeSeconds = 0.7f;
    const float DelaySeconds = 0.16f;

    [Child("Component")]
    SceneObject mComponent = null!;

    [Child("Component/Bg")]
    CButton mBg = null!;

    [Child("Component/Guest/Figure")]
    CRawImage mFigure = null!;

    [Child("Component/Guest/Shadow")]
    CRawImage mShadow = null!;

    [Child("Component/Name")]
    CText mName = null!;

    [Child("Component/Favor/Stars")]
    Transform mStars = null!;

    [Child("Component/Favor/FavorNum")]
    CText mFavorNum = null!;

    CardRecruitInfo? guest;

    public bool IsTaken => guest is not null;

    public override void OnStart()
    {
        base.OnStart();
        mBg.Clicked.Add(() =>
        {
            // A click on an empty seat has no guest to report, so it ends here without sound or
            // event.
            if (guest is null)
                return;
            PubDialogue.PlayVoice(guest.heroInfo);
            Raise(PubRecruitPanel.ON_CLICK_CARD, guest);
        });
    }

    /// <summary>Shows the guest of this seat; null for an empty seat. A new guest fades in.</summary>
    public void Show(CardRecruitInfo? newGuest)
    {
        // This must be compared before the field is overwritten. The same ID again, as when just
        // the favor changed, gives false and the seat is redrawn without a fade.
        var hasArrived = newGuest?.heroInfo.ID != guest?.heroInfo.ID;
        guest = newGuest;
        mComponent.SetActive(guest is not null);
        if (guest is null)
            return;
        var hero = guest.heroInfo;
        var picture = PubDialogue.GetLargePicture(hero);
        API.UITools.SetRawImage(mFigure, ResourceDefine.Hero2048PhotoPath, picture);
        API.UITools.SetRawImage(mShadow, ResourceDefine.Hero2048PhotoPath, picture);
        mName.text = PubDialogue.GetName(hero);
        mName.Color = HeroColors.Of(hero.Color);
        HeroManager.Instance.SetHereStar(mStars, hero.Color, stageLv: 0, (Card_Type)hero.ItemType);
        mFavorNum.text = API.Text.GetUIString("UIRecruit008", guest.favor, hero.MaxFavor);
        // The delay staggers the seats: a guest with nIndex 2 starts to fade in after 0.32 seconds
        // and is fully visible at 1.02.
        if (hasArrived)
            UTweenAlpha.Begin(mComponent, FadeSeconds, 0, 1, guest.nIndex * DelaySeconds);
    }
}
