using System.Reflection;

namespace Ordovan.Lanuch.DownLoad;

/// <summary>Starts the game out of a library that came as a bundle.</summary>
public sealed class Reflecter : Component
{
    const string EntryClass = "Ordovan.GameLogic.Guide.ProgramEntry";

    public void LoadScriptLib()
    {
        LogHelper.LogWarning("Reflecter::LoadScriptLib State = ", LaunchInfo.useLibState);
        const string name = LaunchInfo.LibName + LibVersionData.Extension;
        var path = LaunchInfo.useLibState == UseLibState.RemoteAssetBundle ? LaunchInfo.GetAssetbundletPath(name) : LaunchInfo.GetStreamAssetPath(name);
        if (!File.Exists(path))
        {
            GuideUI.Instance.ShowMBox(1, LaunchInfo.GetUdpateLangage("LoadLibraryError"), Host.Quit);
            return;
        }
        try
        {
            if (LibSignature.Verify(File.ReadAllBytes(path)) is { } code)
            {
                Start(Assembly.Load(code));
                return;
            }
        }
        catch (Exception e)
        {
            LogHelper.LogError("Reflecter::LoadScriptLib Exception = ", e, " path = ", path);
        }
        LogHelper.LogWarning(LaunchInfo.GetUdpateLangage("LoadLibraryError3"));
        GuideUI.Instance.ShowMBox(3, LaunchInfo.GetUdpateLangage("LoadLibraryError"), LoadScriptLib, Host.Quit);
    }

    static void Start(Assembly library)
    {
        LaunchInfo.GameLogicLibVersion = $"{library.GetName().Version?.Revision}";
        new SceneObject("ProgramEntry").Add(library.GetType(EntryClass, throwOnError: true)!);
        LogHelper.LogWarning("StartUpdater Successed!!!");
    }
}
