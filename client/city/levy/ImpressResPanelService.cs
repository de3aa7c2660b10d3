namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for free levies. If the player opens it at a building that increases the production of a resource, such
/// as a sawmill, this resource is selected first.
/// </summary>
public sealed class ImpressResPanelService : ForceCollectService<ImpressResPanel>
{
    /// <summary>The kind of building where the player opened the window.</summary>
    public sealed record Arguments(int Building);

    protected override ImpressResPanel? ShowPanel(VarStore? varStore)
    {
        var mill = (varStore?.Get<Arguments>()?.Building ?? 0) % BuildingKinds.BranchOffset;
        return Helper.GUI.ShowPanel<ImpressResPanel>(
            VarStores.Of(
                (BuildType)mill switch
                {
                    BuildType.BUILD_TYPE_CROP_FAC => ResType.RESOURCE_TYPE_CROP,
                    BuildType.BUILD_TYPE_WOOD_FAC => ResType.RESOURCE_TYPE_WOOD,
                    BuildType.BUILD_TYPE_METAL_FAC => ResType.RESOURCE_TYPE_METAL,
                    BuildType.BUILD_TYPE_STONE_FAC => ResType.RESOURCE_TYPE_STONE,
                    _ => ResType.None,
                }
            )
        );
    }

    protected override void OnPanel(ImpressResPanel panel) => panel.On(ImpressResPanel.OnImport, resource =>
        {
            API.UIService.Close(this);
            API.UIService.Open<CostImpressResPanelService>(resource);
        });
}
