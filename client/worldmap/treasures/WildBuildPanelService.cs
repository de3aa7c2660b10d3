namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the window of a keep or a tower where robbers live. Its argument is the building's record.
/// </summary>
public sealed class WildBuildPanelService : TreasureService<WildBuildPanel>
{
    protected override (int X, int Y) GetPlace(VarStore? varStore) =>
        varStore?.Get<WorldBuildInfo>() is { } build ? (build.ServerX, build.ServerY) : default;

    protected override MarchType Purpose =>
        Shown?.IsOurs == true ? MarchType.PURPOSE_TYPE_Defend : MarchType.PURPOSE_TYPE_FIGHT;

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        var (x, y) = GetPlace(varStore);
        Receive<WildBuildingState>(MapAnswers.SC_SUB_WILD_BUILG_INFO, state => Shown?.FreshOccupation(state));
        RequestOften(QueryOccu);

        void QueryOccu() => Helper.Net.Send(MapOrders.CS_SUB_MSG_WILD_OCCUPATION, new MapPoint { X = x, Y = y });
    }
}
