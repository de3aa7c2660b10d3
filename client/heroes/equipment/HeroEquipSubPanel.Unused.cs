/*
 * Shows one worn piece with its effects and its hero, and lets the player take it off or open the
 * forging window for it. OnShow reads the piece and the hero from the arguments and fills the
 * window once. After that, HeroEquipSubPanelService calls ShowHero on each change of the hero
 * data, which redraws only the hero.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// Not in use: the effects of a piece that a hero wears, with buttons to take it off or to forge something better from
/// it.
/// </summary>
[Layout("HeroEquipSubPanel")]
public sealed class HeroEquipSubPanel : IPanel
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Name")]
    CText mName = null!;

    [Child("UI/HeroItem")]
    PropItemBase mHeroItem = null!;

    [Child("UI/PropItem")]
    PropItemBase mPropItem = null!;

    [Child("UI/Detail/PropScroll")]
    LoopVerticalScrollRect mPropScroll = null!;

    [Child("UI/BtnCompound")]
    CButton mBtnCompound = null!;

    [Child("UI/TakeoffBtn")]
    CButton mTakeoffBtn = null!;

    General? mGeneral;
    MaterialCard? mMatCard;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mPropScroll.SetCellClass<EquipDetailCell>();
        mBtnCompound.Clicked.Add(() =>
        {
            API.UIService.Open<EquipCompoundPanelService>(
                new EquipCompoundPanelService.Arguments(mMatCard, mGeneral, IsWorn: true)
            );
            Close();
        });
        mTakeoffBtn.Clicked.Add(() =>
        {
            // The arguments may come without a hero. The button then does nothing, and the window
            // stays open.
            if (mGeneral is not { } hero || mMatCard is not { } piece)
                return;
            API.DataService.Running<HeroEquipDataService>()?.SendEquipRemoveMsg(hero.strUID, piece.strID);
            Close();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var arguments = varStore?.Get<HeroEquipSubPanelService.Arguments>();
        mMatCard = arguments?.Piece;
        mGeneral = arguments?.Hero;
        // The piece is required, but the hero is optional: ShowHero just hides the hero's item.
        if (mMatCard is not { } piece)
        {
            Close();
            return;
        }
        mName.text = API.Text.GetNameString(piece.strID);
        mBtnCompound.Owner.SetActive(EquipCompoundPanelService.CanForge(piece.strID));
        mHeroItem.Init();
        mHeroItem.SetData(piece.strID, 0);
        mHeroItem.SetOnlyShowIcon(true);
        mPropItem.Init();
        // This must follow mPropItem.Init and the assignment of mGeneral, because ShowHero uses
        // both.
        ShowHero();
        mPropScroll.Fill(EquipDetailData.About(piece.strID));
    }

    /// <summary>
    /// If the lookup by UID finds nothing, the last known object stays, so the hero doesn't vanish
    /// from the window.
    /// </summary>
    public void ShowHero()
    {
        // Get the hero's current object, because a new one replaces it whenever the hero changes.
        mGeneral = API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(mGeneral?.strUID) ?? mGeneral;
        mPropItem.Owner.SetActive(mGeneral is not null);
        if (mGeneral is { } hero)
            mPropItem.SetData(hero, bshowLv: true);
    }

    public override void OnDestroy()
    {
        mHeroItem?.Destroy();
        mPropItem?.Destroy();
        base.OnDestroy();
    }
}
