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

    /// <summary>
    /// Shows the research, or hides this part if there is none or if the server has switched research off.
    /// </summary>
    public void Show(ScieTechInfo? research)
    {
        if (!API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_SCIE_TECH) || research is null)
        {
            Close();
            return;
        }
        Open(null);
        mTechName.text = API.Text.GetUIString(research.ScieTechName);
        mTechIcon.ChangeSprite(research.ScieTechIcon);
        ResearchClock.Start(mTechTime, mSlider, research);
    }

    public override void OnDestroy()
    {
        gameObject?.Get<CButton>()?.Clicked.Clear();
        base.OnDestroy();
    }
}
