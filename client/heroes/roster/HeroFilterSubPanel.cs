using static Ordovan.GameLogic.Service.GeneralInfoService;

namespace Ordovan.GameLogic.UI;

/// <summary>The bar that filters a list of heroes. The names of its toggles say what each one filters by.</summary>
public sealed class HeroFilterSubPanel(SceneObject root, int deep) : ISubUI(root, deep)
{
    /// <summary>Raised with the new filter when the player changes it.</summary>
    public const int ON_CLICK_FILTER = 17462;

    /// <summary>The toggle that stands for the two lowest qualities together.</summary>
    const int LowColorsToggle = 2;

    static readonly int[] lowColors = [HeroQuality.Fair, HeroQuality.Good];

    [Child("All")]
    CButton mSelAllBtn = null!;

    [Child("All/Background/Checkmark")]
    SceneObject mSelAllCheckmarkImg = null!;

    // The constructor of the base class calls OnStart, which fills these lists.
    List<CToggle> mSoldierTypeToggleList = null!;
    List<CToggle> mStarToggleList = null!;
    List<CToggle> mStateToggleList = null!;

    /// <summary>Whether the toggles are being switched off because the player selected all heroes.</summary>
    bool mbisClickingAll;

    bool mSelAll;

    public override void OnStart()
    {
        base.OnStart();
        var toggles = new List<CToggle>();
        gameObject!.ListBelow(toggles, inactiveToo: true);
        foreach (var toggle in toggles)
            toggle.onValueChanged.Add(OnToggleValueChange);
        mSoldierTypeToggleList = FindToggles("SoldierType");
        mStarToggleList = FindToggles("StarColor");
        mStateToggleList = FindToggles("State");
        mSelAll = true;
        mSelAllBtn.Clicked.Add(OnClickSelAll);

        List<CToggle> FindToggles(string namePart) =>
            toggles.FindAll(toggle => toggle.Name.Contains(namePart, StringComparison.Ordinal));
    }

    public HeroFilterClass GetFilter()
    {
        var soldierTypes = GetSelected(mSoldierTypeToggleList).Select(static index => (General.SoldierType)index);
        List<int> colors = [.. GetSelected(mStarToggleList)];
        if (colors.Remove(LowColorsToggle))
            colors.AddRange(lowColors);
        return new([.. soldierTypes], [.. colors], [.. GetFilterType(enableSelAll: true)], jobs: null);
    }

    /// <summary>Returns the selected filters for free and busy heroes.</summary>
    /// <param name="enableSelAll">Whether the choice of all heroes counts as every filter.</param>
    public List<General_State_Filter> GetFilterType(bool enableSelAll) =>
        [.. GetSelected(mStateToggleList, enableSelAll).Select(static index => (General_State_Filter)index)];

    IEnumerable<int> GetSelected(List<CToggle> toggles, bool enableSelAll = true) =>
        toggles.Where(toggle => toggle.isOn || enableSelAll && mSelAll).Select(static toggle => toggle.ToggleIndex);

    IEnumerable<CToggle> Toggles => mSoldierTypeToggleList.Concat(mStarToggleList).Concat(mStateToggleList);

    void OnClickSelAll()
    {
        mbisClickingAll = true;
        foreach (var toggle in Toggles)
            toggle.isOn = false;
        mbisClickingAll = false;
        SelectAll(isSelected: true);
    }

    void OnToggleValueChange(CToggle toggle)
    {
        // When the last filter is switched off, show all heroes again.
        if (!mbisClickingAll)
            SelectAll(isSelected: !Toggles.Any(static other => other.isOn));
    }

    void SelectAll(bool isSelected)
    {
        mSelAll = isSelected;
        mSelAllCheckmarkImg.SetActive(isSelected);
        Raise(ON_CLICK_FILTER, GetFilter());
    }
}
