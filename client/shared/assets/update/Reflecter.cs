using System.Reflection;

namespace Ordovan.Lanuch.DownLoad;

/// <summary>The start of the game from the newest library, or from this program when no library is newer.</summary>
public sealed class Reflecter : Component
{
    /// <summary>Starts the game. If the newest library can't be loaded, the player can retry or quit.</summary>
    public void LoadScriptLib()
    {
        LogHelper.LogWarning("Reflecter::LoadScriptLib State = ", LaunchInfo.useLibState);
        var newest = GameLibrary.FindNewest();
        if (newest.Version <= GameLibrary.RunningVersion)
        {
            LaunchInfo.GameLogicLibVersion = $"{GameLibrary.RunningVersion.Revision}";
            NextStage.Begin<ProgramEntry>();
            Destroy(Owner);
            return;
        }
        try
        {
            if (LibSignature.Verify(File.ReadAllBytes(GameLibrary.PathOf(newest.Source))) is { } code)
            {
                Start(Assembly.Load(code));
                Destroy(Owner);
                return;
            }
        }
        catch (Exception e)
        {
            LogHelper.LogError("Reflecter::LoadScriptLib Exception = ", e);
        }
        LogHelper.LogWarning(LaunchInfo.GetUdpateLangage("LoadLibraryError3"));
        GuideUI.Instance.ShowMBox(
            GuideUI.RetryExitBox,
            LaunchInfo.GetUdpateLangage("LoadLibraryError"),
            LoadScriptLib,
            Host.Quit
        );
    }

    /// <summary>
    /// Starts the library's game. This program's windows, objects and asset sources are removed first, because the
    /// library brings its own.
    /// </summary>
    static void Start(Assembly library)
    {
        var entry = library.GetType(typeof(ProgramEntry).FullName!, throwOnError: true)!;
        LaunchInfo.GameLogicLibVersion = $"{library.GetName().Version?.Revision}";
        GuideUI.Instance.Destroy();
        GameDontDestroys.Instance.DestroyAll();
        Assets.RemoveSources(typeof(Reflecter).Assembly);
        HandOver.Give();
        new SceneObject(nameof(ProgramEntry)).Add(entry);
        LogHelper.LogWarning("StartUpdater Successed!!!");
    }
}
