namespace Ordovan.Launch.Guide;

/// <summary>The current display of the launcher.</summary>
public enum GuideState
{
    /// <summary>The launcher hasn't shown anything yet.</summary>
    Normal,

    /// <summary>The launcher has handed over to the login.</summary>
    Login,

    /// <summary>The launch background is visible, without a loading bar.</summary>
    Explain,

    /// <summary>The loading bar of an update is visible.</summary>
    Updater,

    /// <summary>A soft restart is in progress, and the launch background is visible.</summary>
    App,
}

/// <summary>
/// The launch background with its loading bar, and the launcher's message box. It works without the game managers and
/// stays visible during scene changes until the login scene is loaded.
/// </summary>
public sealed partial class GuideUI : Component
{
    const float FadeInSeconds = 1.5f;
    const float FadeOutSeconds = 1;
    const float FaintAlpha = 0.3f;

    /// <summary>The percentage from which on the loading bar is shown as full.</summary>
    const int FullBarPercent = 98;

    /// <summary>
    /// The sorting order of the launch background, above all panels. Above it, in this order, are the explanation
    /// panel, the message box, and hints and focus frames.
    /// </summary>
    public const int BackgroundOrder = 10000;

    static GuideUI? _instance;

    /// <summary>What the launcher shows at the moment, despite the name.</summary>
    static GuideState enterLogin;

    SceneObject? uiLoading;
    GuidePanel? panel;
    float slideWidth;

    static GuideUI() =>
        StaticState.OnReset(() =>
        {
            _instance = null;
            enterLogin = GuideState.Normal;
        });

    /// <summary>The parts of the launcher's panel.</summary>
    [Layout("GuideUIPanel")]
    sealed class GuidePanel
    {
        [Child("Progress/content", Optional = true)]
        public Label? Percent;

        [Child("rate", Optional = true)]
        public Label? Info;

        [Child("Version", Optional = true)]
        public Label? Version;

        [Child("Progress/Slide", Optional = true)]
        public CanvasRect? Slide;

        [Child("Progress/Slide/Foreground", Optional = true)]
        public CanvasRect? Fill;

        [Child("Progress/Slide/Foreground/EffectTrans", Optional = true)]
        public CanvasRect? Marker;

        [Child("Progress/Slide/left", Optional = true)]
        public SceneObject? Left;

        [Child("Progress/Slide/right", Optional = true)]
        public SceneObject? Right;

        [Child("logo", Optional = true)]
        public RawPicture? Logo;
    }

    public static GuideUI Instance
    {
        get
        {
            if (_instance != null)
                return _instance!;
            _instance = new SceneObject(nameof(GuideUI)).Add<GuideUI>();
            Scenes.Keep(_instance.Owner);
            return _instance;
        }
    }

    /// <summary>
    /// Opens the launch background for an update or a soft restart. If it is already visible, it stays as it is.
    /// </summary>
    public void Create(GuideState state)
    {
        enterLogin = state;
        CreateBackPanel();
        LogHelper.LogWarning("GuideUI::Create State = ", state);
    }

    /// <summary>
    /// Opens the launch background without a loading bar and returns it. If it is already visible, it stays as it is.
    /// </summary>
    public SceneObject? CreateBackPanel()
    {
        if (uiLoading != null)
            return uiLoading;
        uiLoading = Copy(LocalDefine.GuidePanel);
        if (uiLoading == null)
            return null;
        Scenes.Keep(uiLoading!);
        if (uiLoading!.Get<Canvas>() is { } canvas)
            canvas.SortingOrder = BackgroundOrder;
        Layouts.Bind(panel = new(), uiLoading!);
        slideWidth = panel.Fill?.Size.X ?? 0;
        if (panel.Logo is { } logo)
        {
            logo.Texture = Assets.Load<Texture>(LocalDefine.LogoPath);
            logo.Owner.SetActive(logo.Texture != null);
        }
        ShowProgressInfo(on: false);
        return uiLoading;
    }

    /// <summary>
    /// Fades in the launch background when the program starts. Does nothing if the launcher has already shown something.
    /// </summary>
    public void Show()
    {
        LogHelper.LogWarning("GuideUI::Show State = ", enterLogin);
        if (enterLogin != GuideState.Normal)
            return;
        enterLogin = GuideState.Explain;
        if (CreateBackPanel() is not { } background)
            return;
        ShowInfo(LaunchInfo.GetUdpateLangage("GameStart"));
        Run(Fade(background, FadeInSeconds, from: FaintAlpha, to: 1));
    }

    /// <summary>Fades out or removes the launch background, because the login scene opens now.</summary>
    public void Hide()
    {
        LogHelper.LogWarning("GuideUI::Hide State = ", enterLogin);
        if (enterLogin is not (GuideState.Explain or GuideState.Updater))
            Destroy();
        else if (uiLoading != null)
            Run(Fade(uiLoading!, FadeOutSeconds, from: 1, to: FaintAlpha, Destroy));
        enterLogin = GuideState.Login;
    }

    static IEnumerator<Wait?> Fade(SceneObject target, float seconds, float from, float to, Action? onFaded = null)
    {
        var group = target.Get<CanvasGroup>() ?? target.Add<CanvasGroup>();
        // While the background fades out, clicks must reach the login panel below it.
        group.TakesTouches = to > from;
        for (var elapsedSeconds = 0f; elapsedSeconds < seconds && target != null; elapsedSeconds += Time.RealDelta)
        {
            group.Alpha = from + (to - from) * elapsedSeconds / seconds;
            yield return null;
        }
        if (target != null)
            group.Alpha = to;
        onFaded?.Invoke();
    }

    /// <summary>Removes the launch background.</summary>
    public void OnEntryGame()
    {
        Destroy(uiLoading);
        uiLoading = null;
        panel = null;
    }

    /// <summary>Removes the launcher with its background and all its message boxes.</summary>
    public void Destroy()
    {
        _instance = null;
        OnEntryGame();
        waitingBoxes.Clear();
        Destroy(uiMessageBox);
        Destroy(Owner);
    }

    /// <summary>Ends the program.</summary>
    public void OnErrorQuit() => Host.Quit();

    // ---------- loading bar

    public void ShowInfo(string text)
    {
        if (panel?.Info is not { } info)
            return;
        info.Owner.SetActive(true);
        info.Text = text;
    }

    /// <summary>Shows the installed version, followed by the version on the server if it is known.</summary>
    public void SetVersion(string? source, string? target)
    {
        if (panel is null)
            return;
        ShowProgressInfo(on: true);
        if (panel.Version is not { } version)
            return;
        var word = LaunchInfo.GetUdpateLangage("Version");
        if (string.IsNullOrEmpty(source))
            version.Text = "0.0.0";
        else if (string.IsNullOrEmpty(target))
            version.Text = word + source;
        else
            version.Text = $"{word}{source}/{target}";
    }

    /// <summary>Fills the loading bar up to this percentage, and hides the version.</summary>
    public void SetRate(int percent)
    {
        if (panel is null)
            return;
        ShowProgressInfo(on: true);
        panel.Version?.Owner.SetActive(false);
        percent = percent >= FullBarPercent ? 100 : Math.Max(0, percent);
        var filled = percent / 100f;
        if (panel.Fill is { } fill)
            fill.Size = fill.Size with { X = filled * slideWidth };
        if (panel.Marker is { } marker)
            marker.AnchoredPosition = new(filled * slideWidth, 0);
        if (panel.Percent is { } text)
            text.Text = Language.PercentOf(percent / 100d);
    }

    /// <summary>Shows or hides the percentage of the loading bar.</summary>
    public void ShowRate(bool on) => panel?.Percent?.Owner.SetActive(on);

    /// <summary>Shows or hides the loading bar with all its texts.</summary>
    public void ShowProgressInfo(bool on)
    {
        if (panel is null)
            return;
        foreach (
            var part in new SceneObject?[]
            {
                panel.Slide?.Owner,
                panel.Percent?.Owner,
                panel.Info?.Owner,
                panel.Version?.Owner,
                panel.Left,
                panel.Right,
            }
        )
            part?.SetActive(on);
    }

    protected override void WhenDestroyed()
    {
        if (ReferenceEquals(_instance, this))
            _instance = null;
        uiLoading = null;
        panel = null;
        uiMessageBox = null;
        mOkCallback = null;
        mCancelCallback = null;
    }

    static SceneObject? Copy(string path) =>
        Assets.Load<SceneObject>(path) is { } layout ? Copy<SceneObject>(layout) : null;
}
