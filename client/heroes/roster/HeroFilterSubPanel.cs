using static Ordovan.GameLogic.Service.GeneralInfoService;

namespace Ordovan.GameLogic.UI;

/// <summary>The bar that filters a list of heroes. The names of its toggles say what each one filters by.</summary>
public sealed class HeroFilterSubPanel(SceneObject root, int deep) : ISubUI(root, deep)
{
    /// <summary>Raised with the new filter when the player changes it.</summary>
    public const int ON_CLICK_FILTER = 17462;

    [Child("All")]
    CButton mSelAllBtn = null!;

    [Child("All/Background/Checkmark")]
    SceneObject mSelAllCheckmarkImg = null!;

    // The constructor of the base class calls OnStart, which fills these lists.
    List<CToggle> mSoldierTypeToggleList = null!;
    List<CToggle> mStarToggleList = null!;
    List<CToggle> mStateToggleList = null!;
    bool mbisClickingAll;
    bool mSelAll;

    public override void OnStart()
    {
        base.OnStart();
        var all = new List<CToggle>();
        gameObject!.ListBelow(all, inactiveToo: true);
        foreach (var toggle in all)
            toggle.onValueChanged.Add(OnToggleValueChange);
        mSoldierTypeToggleList = Named("SoldierType");
        mStarToggleList = Named("StarColor");
        mStateToggleList = Named("State");
        mSelAll = true;
        mSelAllBtn.Clicked.Add(OnClickSelAll);

        List<CToggle> Named(string part) => all.FindAll(toggle => toggle.Name.Contains(part, StringComparison.Ordinal));
    }

    public HeroFilterClass GetFilter() =>
        new(
            [.. Chosen(mSoldierTypeToggleList).Select(static index => (General.SoldierType)index)],
            [.. Chosen(mStarToggleList).SelectMany(static index => index == LowColors ? new int[] { 3, 4 } : [index])],
            [.. GetFilterType(true)],
            null
        );

    /// <summary>The toggle that stands for the colours 3 and 4 together.</summary>
    const int LowColors = 2;

    public List<General_State_Filter> GetFilterType(bool enableSelAll) =>
        [.. Chosen(mStateToggleList, enableSelAll).Select(static index => (General_State_Filter)index)];

    IEnumerable<int> Chosen(List<CToggle> toggles, bool enableSelAll = true) =>
        toggles.Where(toggle => toggle.isOn || enableSelAll && mSelAll).Select(static toggle => toggle.ToggleIndex);

    IEnumerable<CToggle> Switches => mSoldierTypeToggleList.Concat(mStarToggleList).Concat(mStateToggleList);

    void OnClickSelAll()
    {
        mbisClickingAll = true;
        foreach (var toggle in Switches)
            toggle.isOn = false;
        mbisClickingAll = false;
        Choose(all: true);
    }

    void OnToggleValueChange(CToggle toggle)
    {
        // When the last filter is switched off, show all heroes again.
        if (!mbisClickingAll)
            Choose(all: !Switches.Any(static other => other.isOn));
    }

    void Choose(bool all)
    {
        mSelAll = all;
        mSelAllCheckmarkImg.SetActive(all);
        Raise(ON_CLICK_FILTER, GetFilter());
    }
}
