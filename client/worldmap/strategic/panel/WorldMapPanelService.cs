namespace Ordovan.GameLogic.Service;

/// <summary>The map of the whole world, with the player's marches on it.</summary>
public sealed class WorldMapPanelService : WindowService<WorldMapPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        WorldMapManager.Instance.AllowMousePan(false);
        foreach (var change in (EventDefine[])[EventDefine.March_Create, EventDefine.March_Update, EventDefine.March_Destroy])
            Listen(change, _ => Shown?.ShowMarches());
        // The colours of the countries.
        Request(static () => Helper.Net.Send(AllianceOrders.CS_GUILD_STATE_REGION_COLOUR));
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        if (API.Scene.CurSceneType == SceneType.MainScene) WorldMapManager.Instance.AllowMousePan(true);
        return true;
    }
}
