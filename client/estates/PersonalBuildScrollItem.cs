namespace Ordovan.GameLogic.UI;

/// <summary>A row in the list of estates to build, with the reason if the player can't build this one yet.</summary>
[Layout("PersonalBuildScrollItem")]
public sealed class PersonalBuildScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the row, with its <see cref="DPersonalBuildInfo"/>.</summary>
    public const int PersonalBuildPanel_ChooseBuild = 2001;

    static readonly Color grey = new(0.45f, 0.45f, 0.45f);

    [Child("image")]
    CRawImage mImage = null!;

    [Child("BG")]
    CButton mButton = null!;

    [Child("txtBuildDesc")]
    CText mDesc = null!;

    [Child("BuildName")]
    CText mName = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() =>
            Raise(PersonalBuildPanel_ChooseBuild, (m_data as PersonalBuildPanel.PerCellData)?.mPerBuildInfo)
        );
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (
            value is not PersonalBuildPanel.PerCellData { mPerBuildInfo: var kind } card
            || kind.GetMinLvInfo() is not { } level
        )
            return;
        API.UITools.SetRawImage(mImage, ResourceDefine.EstatesPath, level.UITexture);
        var obstacle = GetObstacle(card, level);
        mName.text = API.Text.GetUIString(kind.Name);
        mDesc.text =
            (obstacle is null ? "" : API.Text.GetUIString("StaticsFontColorRed2", obstacle) + "\n")
            + API.Text.GetUIString(kind.BuildingDesc);
        mButton.Interactable = obstacle is null;
        mImage.Color = obstacle is null ? Colors.White : grey;
    }

    /// <summary>
    /// Returns the text that says why the player can't open the window for this estate yet, or null when they can. The
    /// window then lists all conditions, also the number of estates, the money and the resources.
    /// </summary>
    static string? GetObstacle(PersonalBuildPanel.PerCellData card, DPersonalBuildInfo.LvInfo level)
    {
        if (card.mPerBuildInfo.BuildGridLevel is [var neededLand, ..] levels && !levels.Contains(card.gridLv))
            return API.Text.GetUIString("PersonBuilding18", neededLand); // "Needs level {0} land."
        var neededCastle = level.GetNeededCastleLevel(card.province);
        if (card.castleLv < neededCastle)
            return API.Text.GetUIString(EstateRules.NeedsCastle, neededCastle);
        var missingItems = level
            .ItemConsume.Where(static item => MaterialInfoService.Count(item.ItemName) < item.ItemVaule)
            .Select(static item =>
                API.Text.GetUIString("UI_BuyNum", item.ItemVaule, API.Text.GetNameString(item.ItemName)) + " "
            )
            .ToList();
        // "Missing: {0}"
        return missingItems.Count > 0 ? API.Text.GetUIString("PersonBuilding19", string.Concat(missingItems)) : null;
    }
}
