namespace Ordovan.GameLogic.Service;

// The armies that the tutorial shows on the map. They only exist on this client.
public sealed partial class GuideDataService
{
    /// <summary>
    /// The seconds until an army leaves if it should only stand on the map. This is longer than any tutorial.
    /// </summary>
    const long NeverSeconds = 1_000_000;

    /// <summary>An army on the map.</summary>
    /// <param name="Step">The step that has placed it.</param>
    sealed record ShownArmy(PlaceArmyStep Step, MarchObject March, MarchInfo Info);

    /// <summary>The armies by the tile where they were placed.</summary>
    readonly Dictionary<Vector2, ShownArmy> mMarchObjList = [];

    MarchInfo? currentMarch;

    void BeginArmyStep(ArmyStep step)
    {
        if (API.Scene.CurSceneType != SceneType.MainScene || WorldMapManager.Instance.TileMap is not { } map)
            BeginNextStep();
        else if (step is PlaceArmyStep newArmy)
            PlaceArmy(map, newArmy);
        else if (step is MarchStep march)
            MarchArmy(map, march);
    }

    void PlaceArmy(TileMap map, PlaceArmyStep step)
    {
        if (GetArmy(step).Soldiers.Length == 0)
        {
            LogHelper.LogWarning("guideStepInfo.GuideValue is error by index = ", step.Index);
            PauseOrSkipOpening();
            return;
        }
        var departure = GameTime.GetServerTimestamp + NeverSeconds;
        ShowArmy(map, step, CreateMarch(step, step, step.FacedTile, departure, marchSeconds: 1));
        BeginNextStep();
    }

    void MarchArmy(TileMap map, MarchStep step)
    {
        if (!mMarchObjList.TryGetValue(step.Tile, out var army))
        {
            LogHelper.LogWarning("MarchObject is NULL by pos = ", step.Tile);
            BeginNextStep();
            return;
        }
        currentMarch = CreateMarch(army.Step, step, step.GoalTile, GameTime.GetServerTimestamp, step.MarchSeconds);
        currentMarch.line = step.HasRedLine ? "RedArrow" : "GreenArrow";
        var marchingArmy = ShowArmy(map, army.Step, currentMarch);
        if (marchingArmy.March.follow is { } figures)
            WorldMapManager.Instance.Follow(figures.Transform);
        API.Sound.PlayUIAudio("UI_Procession");
    }

    static GuideArmy GetArmy(PlaceArmyStep step) =>
        Role.HasEuropeanCity ? step.ArmyOfEuropeanCity : step.ArmyOfChineseCity;

    /// <summary>Describes the march of an army in the same way as the server does for real armies.</summary>
    /// <param name="armyStep">The step that has placed the army.</param>
    /// <param name="currentStep">The step during which the march is shown.</param>
    /// <param name="goal">The goal, relative to the player's main city.</param>
    /// <param name="startTime">The server time at which the army leaves, in seconds since 1970.</param>
    static MarchInfo CreateMarch(
        PlaceArmyStep armyStep,
        ArmyStep currentStep,
        Vector2 goal,
        long startTime,
        int marchSeconds
    )
    {
        var army = GetArmy(armyStep);
        var city = new Vector2(Role.MainCityPos.x, Role.MainCityPos.y);
        var hasMarchStyle = army.MarchStyle > 0;
        var march = new MarchInfo
        {
            marchStyleID = (short)army.MarchStyle,
            marchStyleLv = (short)(hasMarchStyle ? 1 : 0),
            isLeaderWorking = hasMarchStyle,
            uniqueId = $"GuideArmy_{currentStep.Index}",
            startDataPos = city + armyStep.Tile,
            endDataPos = city + goal,
            points = [city + armyStep.Tile, city + goal],
            soldierTypes = army.Soldiers,
            isEuropean = army.IsEuropean,
            line = "",
            relation = armyStep.IsEnemy ? MarchInfo.Relation.REL_TYPE_ENEMY : MarchInfo.Relation.REL_TYPE_MINE,
        };
        march.times.AddRange([startTime, startTime + marchSeconds]);
        return march;
    }

    /// <summary>Shows an army on the map, and removes the one that was placed on the same tile before.</summary>
    ShownArmy ShowArmy(TileMap map, PlaceArmyStep step, MarchInfo info)
    {
        if (mMarchObjList.Remove(step.Tile, out var formerArmy))
            formerArmy.March.Destroy();
        return mMarchObjList[step.Tile] = new(step, new(info, map), info);
    }

    /// <summary>Starts the battle of the step once the army has arrived, or if the player has left the map.</summary>
    void WaitForArmy(MarchStep step)
    {
        var isMarching = currentMarch is not null && GameTime.GetServerTimestamp < currentMarch.endTime;
        if (isMarching && API.Scene.CurSceneType == SceneType.MainScene)
            return;
        currentMarch = null;
        RemoveArmies();
        var dialog = Tables.Get<DGuideBattleDialogSer>()?.GetData(step.BattleName, Role.InnerCityStyle);
        if (!PreparedBattle.Show(new LocalSecretMsg().LoadGuideDataFile(step.BattleName), dialog))
            LogHelper.LogError("LoadGuideDataFile is NULL at id =", mGuideID, "...index = ", step.Index);
        BeginNextStep();
    }

    void RemoveArmies()
    {
        foreach (var army in mMarchObjList.Values)
            if (army.March.gameObject.Alive)
                army.March.Destroy();
        mMarchObjList.Clear();
    }
}
