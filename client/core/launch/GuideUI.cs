/*
 * Creates its single component on the first use of Instance and remembers the last state given to
 * Create, which Show and Hide only write to the log. A reset through StaticState clears both
 * static fields, so the next use of Instance builds a new scene object.
 */
namespace Ordovan.Launch.Guide;

public enum GuideState { Normal, Login, Explain, Updater, App }

/// <summary>The launch background with its loading bar, and the launcher's message box.</summary>
public sealed class GuideUI : Component
{
    static GuideUI? _instance;
    static GuideState enterLogin;

    static GuideUI() => StaticState.OnReset(() =>
    {
        _instance = null;
        enterLogin = GuideState.Normal;
    });

    public static GuideUI Instance
    {
        get
        {
            if (_instance != null) return _instance!;
            _instance = new SceneObject(nameof(GuideUI)).Add<GuideUI>();
            Scenes.Keep(_instance.Owner);
            return _instance;
        }
    }

    public void Create(GuideState state)
    {
        // Stored before logging, because Show and Hide report this value later.
        enterLogin = state;
        LogHelper.LogWarning("GuideUI::Create State = ", state);
    }

    public void Show() => LogHelper.LogWarning("GuideUI::Show State = ", enterLogin);
    public void Hide() => LogHelper.LogWarning("GuideUI::Hide State = ", enterLogin);
    public void ShowStartFailed() { }
}
