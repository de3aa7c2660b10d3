namespace Ordovan.GameLogic.Guide;

/// <summary>The update stage: fetches the remote configuration, patches, loads the game data and opens the login scene.</summary>
public sealed class Updater : Component
{
    protected override void WhenStarted()
    {
        Shell.Note("The update stage");
        API.Scene.Init();
        GuideUI.Instance.Hide();
        var login = VarStore.CreateVarStore();
        login.AddInt((int)SceneType.LoginScene);
        API.Event.Send(EventDefine.Scene_Switch, login);
        Destroy(Owner);
    }
}
