namespace Ordovan.GameLogic.UI;

/// <summary>A bond in the list of a hero's bonds.</summary>
/// <param name="general">The hero on the page.</param>
/// <param name="isOwn">Whether the player can activate and upgrade the hero's bonds.</param>
public sealed record IllustraCellData(int bondID, General general, bool isOwn) : IRowAbout
{
    object IRowAbout.About => bondID;
}

/// <summary>
/// A row with a bond of the hero on the page: the heroes that belong to it, and the bonuses of this level and the next
/// one.
/// </summary>
[Layout("IllustraCell")]
public sealed class IllustraCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks the icon of a hero who belongs to the bond. Value: that hero.</summary>
    public const int OnClickItemID = 20007;

    const string BondNamePrefix = "BondID";

    [Child("Title")]
    CText mTitle = null!;

    [Child("Props")]
    CText mProps = null!;

    [Child("Next")]
    CText mNext = null!;

    [Child("Heroes")]
    Transform mHeroes = null!;

    [Child("ActiveBondBtn")]
    CButton mBtnActive = null!;

    [Child("ActiveBondBtn/Text")]
    CText mBtnText = null!;

    [Child("ActiveBondBtn/RedPoint")]
    SceneObject mRedPoint = null!;

    int levelToReach;

    public override void Init()
    {
        base.Init();
        mBtnActive.Clicked.Add(() =>
        {
            if (m_data is not IllustraCellData bond || API.DataService.Running<HeroBondDataService>() is not { } bonds)
                return;
            SingleRequest.Send(
                mBtnActive.Owner,
                () => bonds.GetBondRecord(bond.general.objIndex)?.GetDataByBondID(bond.bondID)?.BondLv,
                () => bonds.SendActiveOrUpgradeBond(bond.general, bond.bondID, levelToReach)
            );
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not IllustraCellData data || API.DataService.Running<HeroBondDataService>() is not { } bonds)
            return;
        var bond = bonds.GetBond(data.general.strID, data.bondID);
        levelToReach = bond.NextLevel;
        var nextRow = HeroManager.Instance.GetHeroBondConfig(data.bondID, bond.NextLevel);
        var currentRow = bond.IsActive ? HeroManager.Instance.GetHeroBondConfig(data.bondID, bond.Level) : null;

        var name = API.Text.GetUIString($"{BondNamePrefix}{data.bondID}_Name");
        mTitle.text = bond.IsActive
            ? API.Text.GetUIString("StaticsFontColorGreen", Wording.Level(name, bond.Level))
            : name;
        mProps.text = DescribeGains(currentRow ?? nextRow);
        mNext.text =
            bond.IsActive && nextRow is not null ? API.Text.GetUIString("HeroBond_Next", DescribeGains(nextRow)) : "";
        mBtnActive.Owner.SetActive(data.isOwn && bond.State != HeroBondDataService.BondActiveState.Limit);
        mBtnActive.Interactable = bond.CanImprove;
        mBtnText.text = API.Text.GetUIString(bond.IsActive ? "HeroBond_Upgrade" : "HeroBond_Activate");
        mRedPoint.SetActive(bond.CanImprove);
        ShowHeroes(
            (nextRow ?? currentRow)?.HeroInfo ?? [],
            data.general.nColor,
            isNextLevel: bond.NextLevel == bond.Level + 1
        );
    }

    /// <summary>
    /// Shows the heroes of the bond with the stars that they need. They are grey if the player doesn't have them or
    /// they have fewer stars.
    /// </summary>
    void ShowHeroes(List<SI_ItemInfo> requiredHeroes, int color, bool isNextLevel)
    {
        for (var i = 0; i < mHeroes.Count; i++)
        {
            mHeroes[i].Owner.SetActive(i < requiredHeroes.Count);
            if (
                i >= requiredHeroes.Count
                || API.DataService.Running<GeneralInfoService>()?.GetCard(requiredHeroes[i].ItemName ?? "")
                    is not { } card
            )
                continue;
            var icon = mHeroes[i].Find("Item")!.Owner.Get<PropItemBase>()!;
            var ownedHero = API.DataService.Running<GeneralInfoService>()?.FindOwned(card.strID);
            card.nStage = BondRules.NeededStars(
                requiredHeroes[i].ItemVaule,
                (ownedHero ?? card).nColor,
                color,
                isNextLevel
            );
            icon.Init(() => Raise(OnClickItemID, ownedHero ?? card));
            icon.SetData(card, bshowLv: false);
            icon.SetOnlyShowIcon(true);
            icon.SetStatus(gray: ownedHero is null || ownedHero.nStage < card.nStage);
            mHeroes[i].Find("Name")!.Owner.Get<CText>()!.text = API.Text.GetNameString(card.strID);
        }
    }

    public override void Destroy()
    {
        for (var i = 0; i < mHeroes.Count; i++)
            mHeroes[i].Find("Item")!.Owner.Get<PropItemBase>()!.Destroy();
        base.Destroy();
    }

    static string DescribeGains(DHeroBondLevelInfo? level) =>
        string.Join(
            "   ",
            (Tables.Get<HeroPropPackSerializer>()?.GetPackInfo(level?.PackID ?? 0)?.PropList ?? []).Select(
                static gain =>
                    $"{API.Text.GetUIString(HeroManager.GetValueNameKey(gain.PropName))} + {Wording.Decimal(gain.PropVaule)}"
            )
        );
}
