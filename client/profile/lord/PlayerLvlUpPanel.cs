namespace Ordovan.GameLogic.UI;

/// <summary>The player's new level, and how much their limits have increased.</summary>
[Layout("PlayerLvlUpPanel")]
public sealed class PlayerLvlUpPanel : IPanel
{
    const float FrameSize = 204;

    /// <summary>
    /// The limits in the order of the window's rows, each with all names that a bonus to it can have in the table
    /// CityPropPack.
    /// </summary>
    static readonly (Func<int> Limit, string[] Bonuses)[] rows =
    [
        (static () => API.Role.GridMaxAmount, [RolePropertyManager.GRIDMAXAMOUNT, "GridMaxAmountAdd"]),
        (static () => API.Role.CreateArmyMaxCount, [RolePropertyManager.CREATEARMYMAXCOUNTS]),
        (static () => API.Role.PartCityMaxCount, [RolePropertyManager.PARTCITYMAXCOUNTS, "PartCityMaxCountsAdd"]),
        (static () => API.Role.ExtraCityMaxCount, [RolePropertyManager.EXTRACITYMAXCOUNTS, "ExtraCityMaxCountsAdd"]),
    ];

    [Child("Mask")]
    CButton mMaskClsButton = null!;

    [Child("UI/HeadIcon")]
    CImage mHeadIcon = null!;

    [Child("UI/HeadFrame")]
    CImage mHeadFrame = null!;

    [Child("UI/UpgradeText")]
    CText mUpgradeText = null!;

    [Child("UI/PropChange/Prop{0}/textBeforeValue", From = 1, To = 4)]
    CText[] mPropBeforeText = null!;

    [Child("UI/PropChange/Prop{0}/textAfterValue", From = 1, To = 4)]
    CText[] mPropAfterText = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMaskClsButton.Clicked.Add(Close);
        API.Sound.PlayUIAudio("UI_PlayerLvlUp");
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        SetHeadIcon();
        var (level, oldLevel) = varStore?.Get<PlayerLvlUpPanelService.Arguments>()
            ?? new PlayerLvlUpPanelService.Arguments(API.Role.Level, API.Role.Level - 1);
        ShowProp(level, PlayerLvlUpPanelService.GetPropPacks(oldLevel, level));
    }

    public void SetHeadIcon()
    {
        API.UITools.SetPortrait(mHeadIcon, API.Role.RoleIconID);
        API.UITools.SetHeadFrame(mHeadFrame, API.Role.HeadFrame, FrameSize);
    }

    /// <summary>Shows the new level, the previous limits, and by how much they have increased.</summary>
    /// <param name="pack">The increases, by their names in the table CityPropPack.</param>
    public void ShowProp(int level, Dictionary<string, float> pack)
    {
        mUpgradeText.text = API.Text.GetUIString("UILevelUp", level);
        // If the player has already reached a higher level, whose window still waits, the limits include its increases.
        var laterPack = PlayerLvlUpPanelService.GetPropPacks(level, API.Role.Level);
        for (var row = 0; row < rows.Length; row++)
        {
            var (limit, bonuses) = rows[row];
            var increase = GetIncrease(pack);
            mPropAfterText[row].text = increase > 0 ? "+" + FormatNumber(increase) : "";
            mPropBeforeText[row].text = FormatNumber(limit() - increase - GetIncrease(laterPack));

            float GetIncrease(Dictionary<string, float> levelPack) =>
                levelPack.LastOrDefault(bonus => bonuses.Contains(bonus.Key)).Value;
        }
    }

    static string FormatNumber(float value) => value.ToString("G7", Language.Culture);
}
