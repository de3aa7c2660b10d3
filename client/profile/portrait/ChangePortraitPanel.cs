/*
 * Fills two scroll lists with portraits and previews one of them inside the player's current
 * frame. UpdateUI rebuilds both lists from the owned rows and the icon lists of UITools, while a
 * click on a cell or a reset ends in SetMainHeadIcon, which updates the preview, the change button
 * and the marks. The panel sends no request itself: it raises SureChangeSetPhoto, and the preview
 * returns to the portrait in use when OnRolePhotoChange is called.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Two lists of portraits: those of heroes, whom the player must own, and all others.</summary>
[Layout("ChangePortraitPanel")]
public sealed class ChangePortraitPanel : FFBasePanel
{
    /// <summary>Raised with the <see cref="PortraitGeneral"/> that the player has chosen.</summary>
    public const int SureChangeSetPhoto = 1002;

    const int FrameSize = 170;
    /// <summary>
    /// Extra portraits have no table row to take a colour from. They aren't sorted, so this value
    /// doesn't affect their place.
    /// </summary>
    const int ExtraPortraitColor = 5;

    [Child("Window/Preview/HeadFrame")]
    CImage mHeadFrame = null!;

    [Child("Window/Preview/HeadIcon")]
    CImage mHeadIcon = null!;

    [Child("Window/Preview/txtCondition")]
    CText mtxtCondition = null!;

    [Child("Window/Preview/BtnHeadFrame")]
    CButton mBtnHeadFrame = null!;

    [Child("Window/Preview/BtnHeadFrame2")]
    CButton mBtnHeadFrame2 = null!;

    [Child("Window/Preview/BtnChange")]
    CButton mBtnChange = null!;

    [Child("Window/TopScrollRect")]
    LoopVerticalScrollRect mTopScrollRect = null!;

    [Child("Window/BottomScrollRect")]
    LoopVerticalScrollRect mBottomScrollRect = null!;

    [Child("Window/Close")]
    CButton mClose = null!;

    [Child("MaskBtn")]
    CButton mMaskBtn = null!;

    List<PortraitGeneral> m_topHeadIcons = [];
    List<PortraitGeneral> m_bottomHeadIcons = [];
    /// <summary>
    /// The portrait last clicked, or null after a reset. The change button raises this value, and
    /// the reset that clears it also disables the button.
    /// </summary>
    PortraitGeneral? portraitGeneral;

    /// <summary>The id of the portrait in the preview.</summary>
    int shownPortrait;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mMaskBtn.Clicked.Add(Close);
        foreach (var button in new CButton[] { mBtnHeadFrame, mBtnHeadFrame2 })
            button.Clicked.Add(static () => API.UIService.Open<ChangeFramePanelService>());
        mBtnChange.Clicked.Add(() => Raise(SureChangeSetPhoto, portraitGeneral));
        mTopScrollRect.SetCellClass<PortraitTopCell>();
        mBottomScrollRect.SetCellClass<PortraitBottomCell>();
        foreach (var list in new LoopScrollRect[] { mTopScrollRect, mBottomScrollRect })
            list.On<PortraitGeneral>(PortraitChoiceCell.Select, SelectPortrait);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // The lists are filled first, still marked with the previous shownPortrait. The reset then
        // marks the portrait in use and refreshes the cells.
        UpdateUI();
        OnRolePhotoChange();
    }

    /// <summary>Lists the portraits again, because the player may have got new ones.</summary>
    public void UpdateUI()
    {
        var ownedPortraits = API.DataService.Running<HeadDataSvr>()?.HeadRecordData ?? [];
        // Extra portraits stay in front, in the order of the record, because only the public ones
        // are sorted.
        m_topHeadIcons = [.. ListExtraPortraits(ownedPortraits), .. SortPortraits(ListPublicPortraits(ownedPortraits))];
        m_bottomHeadIcons = SortPortraits(ListHeroPortraits(ownedPortraits));
        // The new objects start unselected and a cell reads the flag in SetData, so they are
        // marked before the lists are filled.
        MarkSelected();
        mTopScrollRect.Fill(m_topHeadIcons);
        mBottomScrollRect.Fill(m_bottomHeadIcons);
    }

    /// <summary>
    /// Returns portraits that the player owns, but that aren't in the table. This game's own server gives none.
    /// </summary>
    static IEnumerable<PortraitGeneral> ListExtraPortraits(List<HeadRecordData> ownedPortraits)
    {
        // An owned id that is in neither list becomes an extra. One that is in either list is left
        // to the two methods below, so it isn't shown twice.
        var usualPortraits = API.UITools.GetHeadIcons().Concat(API.UITools.GetHeroIcons()).ToList();
        return ownedPortraits
            .Where(owned => !usualPortraits.Exists(head => head.HeadID == owned.headID))
            .Select(static owned => new PortraitGeneral(
                null,
                isHave: true,
                owned.headID,
                owned.headIcon,
                ExtraPortraitColor
            ));
    }

    /// <summary>
    /// Ownership doesn't matter here: the owned rows only supply a different picture.
    /// </summary>
    static IEnumerable<PortraitGeneral> ListPublicPortraits(List<HeadRecordData> ownedPortraits) =>
        API
            .UITools.GetHeadIcons()
            .Select(head => new PortraitGeneral(
                null,
                isHave: true,
                head.HeadID,
                GetPicture(head, ownedPortraits),
                head.Color
            ));

    /// <summary>
    /// IconName serves as the hero's id, both for the table row and for asking whether the player
    /// has had the hero. If GeneralInfoService isn't running, the answer counts as no.
    /// </summary>
    static IEnumerable<PortraitGeneral> ListHeroPortraits(List<HeadRecordData> ownedPortraits)
    {
        var heroes = Tables.Get<HeroSerializer>();
        return API
            .UITools.GetHeroIcons()
            .Select(head => new PortraitGeneral(
                heroes?.GetHeroInfoByHeroId(head.IconName),
                PortraitRules.CanUse(
                    PortraitKind.OfHero,
                    isOwned: ownedPortraits.Exists(owned => owned.headID == head.HeadID),
                    hasHadHero: API.DataService.Running<GeneralInfoService>()?.IsHadByID(head.IconName) == true
                ),
                head.HeadID,
                GetPicture(head, ownedPortraits),
                head.Color
            ));
    }

    /// <summary>Returns the picture of a portrait. That of an evolved hero isn't the one in the table.</summary>
    static string GetPicture(RoleHeadInfo head, List<HeadRecordData> ownedPortraits) =>
        ownedPortraits.Find(owned => owned.headID == head.HeadID)?.headIcon ?? head.IconName;

    /// <summary>Resets the preview to the portrait in use.</summary>
    public void OnRolePhotoChange()
    {
        portraitGeneral = null;
        // Passing false turns the change button off, though the comparison of ids would do so too.
        SetMainHeadIcon(API.Role.RoleIconID, isHave: false);
        mtxtCondition.text = API.Text.GetUIString("UI_ChangePortrait_09"); // "Yours"
    }

    /// <summary>
    /// A locked portrait can be previewed as well; the text then names the hero to win, or uses
    /// HeadIcon as the name's key if the hero has no table row.
    /// </summary>
    void SelectPortrait(PortraitGeneral portrait)
    {
        portraitGeneral = portrait;
        SetMainHeadIcon(portrait.headId, portrait.isHave);
        mtxtCondition.text = portrait.isHave
            ? API.Text.GetUIString("UI_ChangePortrait_09") // "Yours"
            : API.Text.GetUIString(
                "UI_ChangePortrait_06", // "Win {0} first."
                API.Text.GetNameString(portrait.general?.ID ?? portrait.HeadIcon)
            );
    }

    /// <summary>Selects a portrait, and shows it at full size.</summary>
    /// <param name="isHave">Whether the player can change to the portrait.</param>
    void SetMainHeadIcon(int headId, bool isHave)
    {
        // With portrait 12 in use, a click on a usable 15 enables the button, and a click on 12 or
        // on a locked portrait disables it.
        mBtnChange.Interactable = isHave && headId != API.Role.RoleIconID;
        API.UITools.SetPortrait(mHeadIcon, headId);
        API.UITools.SetHeadFrame(mHeadFrame, API.Role.HeadFrame, FrameSize);
        // The id is stored before marking, and marking comes before the refresh, or the cells
        // would show the old selection.
        shownPortrait = headId;
        MarkSelected();
        mTopScrollRect.RefreshCells();
        mBottomScrollRect.RefreshCells();
    }

    /// <summary>
    /// Compares ids, not objects, so the selection survives when UpdateUI replaces the lists.
    /// </summary>
    void MarkSelected()
    {
        foreach (var portrait in m_topHeadIcons.Concat(m_bottomHeadIcons))
            portrait.Selected = portrait.headId == shownPortrait;
    }

    /// <summary>
    /// Usable portraits come first, then higher colours; ties keep their order. Locked 5, usable 2,
    /// usable 4 becomes usable 4, usable 2, locked 5.
    /// </summary>
    static List<PortraitGeneral> SortPortraits(IEnumerable<PortraitGeneral> portraits) =>
        [
            .. portraits
                .OrderByDescending(static portrait => portrait.isHave)
                .ThenByDescending(static portrait => portrait.Color),
        ];
}
