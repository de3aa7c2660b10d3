namespace Ordovan.GameLogic.Service;

/// <summary>The map of the whole world, with the player's marches on it.</summary>
public sealed class WorldMapPanelService : WindowService<WorldMapPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        WorldMapManager.Instance.AllowMousePan(false);
        Listen(EventDefine.March_Create, e => mPanel?.AddMarchPath(MarchOf(e)));
        Listen(EventDefine.March_Destroy, e => mPanel?.RemoveMarchPath(MarchOf(e)));
        Listen(EventDefine.March_UpdateUI, e => mPanel?.RemoveMarchPath(MarchOf(e)));
        // The colours of the countries.
        Request(static () => AllianceService.Ask(AllianceService.CS_SUB_MSG.CS_GUILD_STATE_REGION_COLOUR));
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        if (API.Scene.CurSceneType == SceneType.MainScene) WorldMapManager.Instance.AllowMousePan(true);
        return true;
    }

    static MarchInfo? MarchOf(ObjectEvent e) => e.data?.GetCount() > 0 ? e.data.GetObject(0) as MarchInfo : null;
}
