/*
 * Fills the card at once but keeps it hidden while the light plays, until a timer reveals it after
 * 1.35 seconds; a click on the card or the background closes the window.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window that reveals the card of a hero after a light effect.</summary>
[Layout("ShowHeroCardPanel")]
public sealed class ShowHeroCardPanel : IPanel
{
    const string CardTimer = "EffectPlayed";
    const string Hero = "Hero";
    const float SecondsOfLight = 1.35f;

    [Child("Bg")]
    CButton mCloseBg = null!;

    [Child("HeroCardPhoto")]
    HeroCardPhoto heroCardPhoto = null!;

    [Child("Ani_UI_GetHero")]
    EffectWatcher watcher = null!;

    public override void OnStart()
    {
        base.OnStart();
        heroCardPhoto.Init();
        heroCardPhoto.OnClickPhotoEvent.Add(Close);
        mCloseBg.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var (id, level) = varStore?.Get<ShowHeroCardPanelService.Arguments>() ?? new("");
        // The ID may be only a number: "12" becomes "Hero12", while "Hero12" stays as it is.
        if (!id.Contains(Hero, StringComparison.Ordinal))
            id = Hero + id;
        if (HeroManager.Instance.GetHeroInfoByHeroId(id) is not { } card)
        {
            Close();
            return;
        }
        heroCardPhoto.SetData(new(card, bHandBook: true, level, soldierLvType: 0), HeroCardPhoto.Type.PUB_RECRUIT);
        heroCardPhoto.Owner.SetActive(false);
        watcher.PlayOnce();
        // The timer has a fixed name, so one left from an earlier show must go first, or it could
        // reveal the new card too early.
        Helper.Timer.DestroyTimer(CardTimer);
        Helper.Timer.CreateNormalTimer(CardTimer, SecondsOfLight, _ => heroCardPhoto.Owner.SetActive(true));
    }

    public override void OnDestroy()
    {
        Helper.Timer.DestroyTimer(CardTimer);
        base.OnDestroy();
    }
}
