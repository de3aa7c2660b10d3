namespace Ordovan.Launch.Guide;

/// <summary>
/// The first of three objects that start the game one after the other. The others are <see cref="ProgramEntry"/> and
/// <see cref="Updater"/>. This one sets up the screen, the log, the packed configuration and the background, before any
/// game manager exists.
/// </summary>
public sealed partial class Launch : Component
{
    /// <summary>The seconds in which the new window reports its size.</summary>
    const float DelayBeforeResolution = 0.025f;

    /// <summary>The seconds in which the window adopts the resolution.</summary>
    const float DelayBeforeCamera = 0.1f;

    [Saved]
    public int FrameRate = 30;

    [Saved]
    public Camera? uiCamera;

    protected override void WhenStarted()
    {
        Screen.NeverSleep = true;
        Host.RunsInBackground = true;
        Time.TargetRate = FrameRate;
        Run(StartUp());
    }

    IEnumerator<Wait?> StartUp()
    {
        yield return Wait.RealSeconds(DelayBeforeResolution);
        Resolution.AdjustResolution();
        yield return Wait.RealSeconds(DelayBeforeCamera);
        Resolution.InitUiCamera(uiCamera);
        RunLogSystem();
        InitConfig();
        LaunchInfo.SetRootPath();
        if (LaunchInfo.bAndroid)
            AndroidJavaBridge.CallStaticRegister(SdkMethod.ON_DESTORY_SPLASH, "");
        ShowBackground();
        LaunchInfo.GetAdressID();
        EntryProgramFun();
    }

    static void RunLogSystem()
    {
        LogHelper.Init();
        LogHelper.LogWarning("=======InitLogSystem=======");
        try
        {
            LogSocket.Init();
        }
        catch (Exception fault)
        {
            LogHelper.LogError("RunLogSystem", fault);
        }
    }

    /// <summary>
    /// Loads the packed configuration. The version must come first, because it is part of every address.
    /// </summary>
    public static void InitConfig()
    {
        Language.Init();
        var version = Assets.Load<TextAsset>(LocalDefine.Version);
        Config.SetVersion(version?.Text);
        Assets.Unload(version);
        var login = Assets.Load<TextAsset>(LocalDefine.Login);
        Config.SetUpdaterAddress(login);
        Assets.Unload(login);
    }

    static void ShowBackground()
    {
        if (Language.LanguageVersion == LanguageType.China)
            new SceneObject("ExplainUI").Add<ExplainUI>().SetCallBack(() => GuideUI.Instance.Show());
        else
            GuideUI.Instance.Show();
    }

    void EntryProgramFun()
    {
        if (LibSignature.HasKey)
        {
            InitLibUpdater();
            return;
        }
        LogHelper.LogWarning("Launch EntryProgramFun use ProgramEntry");
        NextStage.Begin<ProgramEntry>();
        Destroy(Owner);
    }
}

/// <summary>The change from one of the three objects that start the game to the next one.</summary>
static class NextStage
{
    /// <summary>
    /// Adds the component to the scene object with the same name, which is created if it doesn't exist.
    /// </summary>
    public static void Begin<T>()
        where T : Component, new()
    {
        var next = SceneObject.Find(typeof(T).Name) ?? new SceneObject(typeof(T).Name);
        if (next.Get<T>() == null)
            next.Add<T>();
    }
}
