/*
 * Shows one research row as name, icon and running time, and opens the technology window on a
 * click. Open decides on each call whether there is anything to show; ResearchClock then gets the
 * time text and the slider.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The running research on the city's main screen.</summary>
public sealed class MainCityTechnology(SceneObject go) : ISubUI(go)
{
    [Child("TecIocn/Icon")]
    CImage mTechIcon = null!;

    [Child("Slider")]
    Slider mSlider = null!;

    [Child("TecName")]
    CText mTechName = null!;

    [Child("TecTime")]
    CText mTechTime = null!;

    public override void OnStart()
    {
        base.OnStart();
        gameObject?.Get<CButton>()?.Clicked.Add(static () => API.UIService.Open<TechnologyPanelService>());
    }

    /// <summary>Shows the research. Argument: its row, or null to hide this part.</summary>
    public override void Open(VarStore? store)
    {
        // The function switch is tested first, so a research row is ignored while the switch is
        // off.
        if (
            !API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_SCIE_TECH)
            || store?.Get<ScieTechInfo?>() is not { } research
        )
        {
            Close();
            return;
        }
        base.Open(store);
        mTechName.text = API.Text.GetUIString(research.ScieTechName);
        mTechIcon.ChangeSprite(research.ScieTechIcon);
        ResearchClock.Start(mTechTime, mSlider, research);
    }
}
