namespace Ordovan.GameLogic.Scene.World;

/// <summary>Armies that keep watch somewhere, as the map shows them.</summary>
sealed class StandingArmies(TileMap map)
{
    /// <summary>They look towards the player.</summary>
    static readonly Vector3 front = new(-1, -1, 0);

    readonly Dictionary<string, (uint Coord, SceneObject Place, MarchFormation Soldiers)> shown = [];

    /// <summary>Only what has changed comes or goes.</summary>
    public void Show(IReadOnlyCollection<ArmyPosBase> armies)
    {
        var standing = armies.Where(static army => army.State == ArmyStateOnGrid.GRID_STATUS_DEFEND).ToDictionary(static army => army.strArmyUID);
        foreach (var (uid, army) in shown.ToArray())
        {
            if (standing.TryGetValue(uid, out var still) && still.Coord == army.Coord) continue;
            army.Soldiers.Destroy();
            EngineObject.Destroy(army.Place);
            shown.Remove(uid);
        }
        foreach (var (uid, army) in standing)
            if (!shown.ContainsKey(uid)) shown[uid] = Add(army);
    }

    (uint, SceneObject, MarchFormation) Add(ArmyPosBase army)
    {
        var place = new SceneObject("Watch", map.GetCustomLayer("March", MarchObject.LayerDepth).Transform) { Layer = Regin.UILayer };
        place.Transform.LocalPosition = map.GetUIPosByData(army.nPosX, army.nPosY);
        var own = army.playerName == API.Role.Name;
        var soldiers = new MarchFormation(new()
        {
            relation = own ? MarchInfo.Relation.REL_TYPE_MINE : MarchInfo.Relation.REL_TYPE_STRANGER,
            soldierTypes = army.soldierTypes,
            marchStyleID = (short)army.marchStyleID,
            marchStyleLv = (short)army.marchStyleLv,
        }, place.Transform);
        soldiers.Play(default, front, MapArmyController.ARMY_STAND);
        return (army.Coord, place, soldiers);
    }
}
