namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window of a singularity on the map. The base class lets the player choose an army that goes there to study.
/// </summary>
public sealed class SingularityPanelService : TreasureService<SingularityPanel>
{
    protected override (int X, int Y) GetPlace(VarStore? varStore) =>
        varStore?.Get<WorldBuildInfo>() is { } build ? (build.ServerX, build.ServerY) : default;

    protected override MarchType Purpose => MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY;

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        var (x, y) = GetPlace(varStore);
        Listen<SingularityDataService.SingularityInfo>(EventDefine.Singularity_Received, singularity =>
        {
            if ((singularity.x, singularity.y) == (x, y))
                Shown?.UpdateUI(singularity);
        });
        Request(() => SingularityDataService.SendQuerySingularity(x, y));
    }
}
