namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window of a great treasure.</summary>
public sealed class BigTreasurePanelService : TreasureService<BigTreasurePanel>
{
    /// <param name="Id">The id of the treasure's row in the table "BigTreasureData".</param>
    /// <param name="Type">The id of the treasure's row in the table "BigTreasureType".</param>
    public sealed record Arguments(int X, int Y, int Id, int Type);

    protected override (int X, int Y) GetPlace(VarStore? varStore) =>
        varStore?.Get<Arguments>() is { } treasure ? (treasure.X, treasure.Y) : default;
}
