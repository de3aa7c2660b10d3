using SoldierType = Ordovan.Launch.Define.GameDefine.SoldierType;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The figures of a march: a block of soldiers for each soldier type, the figure of the player's march style in front
/// of them, and the ship that replaces them all on water.
/// </summary>
sealed class MarchFormation
{
    // The length of one unit of the formation on the map's plane.
    const float Unit = 360;
    const float FigureSize = 210 / Unit;

    // The layout of the blocks, which stand one behind the other, and the number of soldiers side by side in each
    // block.
    const float FirstBlock = 0.2f;
    const float SmallLine = 0.26923078f;
    const float BigLine = 0.35f;
    const float ColLen = 0.85f;
    const float Front = 0.55f;

    const int SMALL_SOLDIER_COUNT = 7;
    const int BIG_SOLDIER_COUNT = 4;
    const int MostBlocks = 3;
    const int UsualStyle = 300;
    const float Spread = 0.7f;

    // Values for the speed of the walking animation. Speed bonuses are given in ten thousandths.
    const float Whole = 10_000;
    const float UsualSpeed = 85;
    const float LeaderSteps = 0.6f;
    const float BoatSteps = 1;

    const int Order = 100;
    const int OrdersOfUnit = 50;
    const string SortingLayer = "High";

    /// <summary>From this number of marches on the map, each has fewer figures.</summary>
    public const int ManyMarches = 12;

    /// <summary>From this number of marches on the map, each has as few figures as possible.</summary>
    public const int CrowdedMap = 40;

    readonly MarchInfo march;
    readonly bool european;
    readonly Transform parent;
    readonly SceneObject root;
    readonly List<MapArmyController> armyControllers = [];

    /// <summary>
    /// The dust behind running soldiers. Null when there are many marches on the map, and for beaten armies.
    /// </summary>
    readonly SceneObject? mSmokeObje;

    /// <summary>The army's ship. It is created when the army first reaches water.</summary>
    BoatController? boatController;

    Vector3 shipPlace;
    (Vector3 From, Vector3 To) heading;

    /// <summary>
    /// How far each soldier was from their place in the formation at the end of a fight. Empty once all have returned.
    /// </summary>
    Vector3[] away = [];

    float regroupStart;
    const float RegroupSeconds = 1.2f;
    bool isFighting;

    /// <summary>
    /// The figure of the march style. It walks in front at its own animation speed, and is hidden during fights.
    /// </summary>
    MapArmyController? leader;

    /// <summary>The settings of the player's march style.</summary>
    StyleConfInfo? look;

    /// <summary>Whether the army stays on its tile.</summary>
    public bool IsStationary { get; init; }

    /// <param name="others">How many marches the map already shows. With many, each gets fewer figures to keep the map
    /// fast.</param>
    public MarchFormation(MarchInfo march, Transform parent, int others = 0)
    {
        this.march = march;
        this.parent = parent;
        // The march style of the player who is looking at the map can replace the European soldiers of all marches.
        european =
            march.isEuropean
            && LookOf(API.Role.MarchStyle, STYLE_TYPE.STYLE_TYPE_MARCHFLAG) is not { ContinentStyle: > 0 };
        root = TileMap.AddUpright("Soldiers", parent, Unit);
        if (march.fightResult == FightResultType.Failure)
            AddBeaten(march);
        else
            AddBlocks(march, others);
        if (others < ManyMarches && march.fightResult != FightResultType.Failure)
            mSmokeObje = AddDust();
        API.Tools.SetLayer(root, "UI");
    }

    void AddBlocks(MarchInfo march, int others)
    {
        var x = FirstBlock;
        foreach (var type in march.soldierTypes.Take(others >= CrowdedMap ? 1 : MostBlocks))
        {
            if (
                type
                is not (
                    SoldierType.SOLDIER_TYPE_FOOTMAN
                    or SoldierType.SOLDIER_TYPE_ARCHER
                    or SoldierType.SOLDIER_TYPE_RIDER
                )
            )
                continue;
            var areRiders = type == SoldierType.SOLDIER_TYPE_RIDER;
            AddBlock(
                march,
                type,
                x,
                others >= CrowdedMap ? 1
                    : others >= ManyMarches ? 2
                    : areRiders ? BIG_SOLDIER_COUNT
                    : SMALL_SOLDIER_COUNT
            );
            x -= areRiders ? BigLine : SmallLine;
        }
        if (!API.Setting.SimpleMarchStyle && others < CrowdedMap)
            AddLeader(march);
    }

    SceneObject? AddDust()
    {
        if (
            Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.EffectsUIPath + "Effect_Army_OnRoad2_1")
            is not { } template
        )
            return null;
        var dust = Helper.Asset.Instantiate(template) as SceneObject;
        dust?.Transform.SetParent(root.Transform, false);
        return dust;
    }

    /// <summary>
    /// Adds the figures of a beaten army: one soldier of each type, without the figure of the march style.
    /// </summary>
    void AddBeaten(MarchInfo march)
    {
        var x = SmallLine;
        foreach (var (i, type) in march.soldierTypes.Take(MostBlocks).Index())
        {
            var room = type == SoldierType.SOLDIER_TYPE_RIDER ? BigLine : SmallLine;
            x += i == 0 ? room : -room;
            AddFigure(
                new(IsOwn(march), type, european, root.Transform, FigureSize),
                new(x, (1 - i) * ColLen / SMALL_SOLDIER_COUNT, 0)
            );
        }
    }

    static bool IsOwn(MarchInfo march) =>
        march.relation is MarchInfo.Relation.REL_TYPE_MINE or MarchInfo.Relation.REL_TYPE_GUILD;

    void AddBlock(MarchInfo march, SoldierType type, float x, int count)
    {
        for (var i = 0; i < count; i++)
            AddFigure(
                new(IsOwn(march), type, european, root.Transform, FigureSize),
                new(x, ColLen / 2 - (i + 0.5f) * ColLen / count, 0)
            );
    }

    void AddLeader(MarchInfo march)
    {
        var style = march.marchStyleID == 0 ? UsualStyle : march.marchStyleID;
        var leader = new MapArmyController(true, style, march.marchStyleLv, root.Transform, SortingLayer, Order);
        leader
            .gameObject
            ?.Transform.LocalScale = new(
                FigureSize * Tolerant.Float(API.Text.GetGameConfigString("OuterCitySoldierScale"), 0.5f)
            );
        look = LookOf(style, STYLE_TYPE.STYLE_TYPE_MARCHFLAG);
        AddFigure(leader, new(Front + (look?.LandShowOffset.X ?? 0), 0, 0));
        this.leader = leader;
    }

    static StyleConfInfo? LookOf(int style, STYLE_TYPE type) =>
        Tables.Get<StyleConfSerializer>()?.GetDataByID(style, type);

    void AddFigure(MapArmyController soldier, Vector3 place)
    {
        soldier.formationPos = place;
        soldier.Init();
        soldier.SetSortingLayerName(SortingLayer);
        armyControllers.Add(soldier);
    }

    /// <summary>
    /// Turns the formation to its course and plays the animation. Soldiers closer to the viewer are drawn over those
    /// behind them.
    /// </summary>
    /// <param name="narrow">Whether the soldiers stand closer together side by side, as on a bridge.</param>
    public void Play(Vector3 from, Vector3 to, string animation, bool narrow = false)
    {
        var turn = Matrix4x4.CreateRotationZ(float.DegreesToRadians(MathTools.GetAngle(from, to)));
        leader?.SetActive(animation != MapArmyController.ARMY_ATTACK);
        foreach (var soldier in armyControllers)
        {
            soldier.Play(
                from,
                to,
                march.isLeaderWorking && soldier == leader && animation == MapArmyController.ARMY_STAND
                    ? MapArmyController.ARMY_WORK
                    : animation
            );
            var place = Vector3.Transform(
                soldier.formationPos * new Vector3(Spread, narrow ? Spread / 2 : Spread, Spread),
                turn
            );
            var (lift, before) =
                soldier == leader && look is not null ? (look.LandShowOffset.Y, look.OrderInLayer) : (0, 0);
            var aside = soldier == leader ? GetTileOffset(look) : default;
            soldier
                .gameObject
                ?.Transform.LocalPosition = soldier.FormationPlace =
                    new(place.X + aside.X, place.Y * TileMap.HeightScale + lift + aside.Y, place.Z);
            soldier.SetOrderInLayer(Order + before - (int)(place.Y * OrdersOfUnit));
        }
        MoveToPlaces();
        heading = (from, to);
        isFighting = false;
        mSmokeObje?.SetActive(animation == MapArmyController.ARMY_RUN);
        MoveShip();
    }

    /// <summary>
    /// Returns how far the figure of a march style stands from the centre of its tile. For a moving army this is 0.
    /// </summary>
    Vector2 GetTileOffset(StyleConfInfo? look) => IsStationary && look is not null ? look.GridOffset : default;

    float GetAnimationSpeed(StyleConfInfo? look, float usual) =>
        (IsStationary ? look?.IdleSpeed : look?.MoveSpeed) is > 0 and var own ? own : usual;

    /// <summary>
    /// Lets the soldiers begin where they stood at the end of a fight, and return to their places in the formation.
    /// </summary>
    public void StartFromFight(MarchFormation before)
    {
        var toLocal = root.Transform.ToLocal;
        away =
        [
            .. armyControllers.Select(
                (soldier, i) =>
                    i < before.armyControllers.Count
                    && (soldier.gameObject, before.armyControllers[i].gameObject) is ({ }, { Alive: true } there)
                        ? Vector3.Transform(there.Transform.Position, toLocal) - soldier.FormationPlace
                        : default
            ),
        ];
        regroupStart = Time.Now;
        MoveToPlaces();
    }

    /// <summary>Moves the soldiers closer to their places in the formation.</summary>
    public void MoveToPlaces()
    {
        if (away.Length == 0)
            return;
        var left = 1 - Math.Clamp((Time.Now - regroupStart) / RegroupSeconds, 0, 1);
        for (var i = 0; i < away.Length; i++)
            armyControllers[i].gameObject?.Transform.LocalPosition = armyControllers[i].FormationPlace + away[i] * left;
        if (left == 0)
            away = [];
    }

    /// <summary>Places each soldier around the target, facing it, and plays the attack.</summary>
    /// <param name="standOf">Returns a place at the target. The arguments are whether the soldier fights from a
    /// distance, and whether it is for a ship.</param>
    public void Attack(TileMap map, Vector3 goal, Func<bool, bool, ArmyPoint> standOf)
    {
        var middle = map.UIPosToWorldPos(goal);
        var toLocal = root.Transform.ToLocal;
        leader?.SetActive(false);
        foreach (var soldier in armyControllers)
        {
            if (soldier == leader)
                continue;
            var stand = map.UIPosToWorldPos(standOf(soldier.IsRemote, false).Position);
            var place = Vector3.Transform(stand, toLocal);
            soldier.gameObject?.Transform.LocalPosition = place;
            soldier.SetOrderInLayer(Order - (int)(place.Y / TileMap.HeightScale * OrdersOfUnit));
            soldier.Play(stand, middle, MapArmyController.ARMY_ATTACK);
            soldier.SetSpeed(1);
        }
        mSmokeObje?.SetActive(false);
        isFighting = true;
        heading = (map.UIPosToWorldPos(standOf(true, true).Position), middle);
        MoveShip();
    }

    /// <summary>Moves the ship with the army. In a fight it stays beside the target and shoots.</summary>
    void MoveShip()
    {
        if (boatController is not { gameObject: { } ship } boat)
            return;
        ship.Transform.LocalPosition = isFighting
            ? Vector3.Transform(heading.From, ship.Transform.Parent!.ToLocal)
            : shipPlace;
        boat.Play(heading.From, heading.To, isFighting ? MapArmyController.ARMY_ATTACK : MapArmyController.ARMY_RUN);
    }

    public static bool IsWater(int x, int y)
    {
        var map = WorldMapManager.Instance;
        var ground = map.GetTileByDataCoord(x, y)?.GetTerrainType() ?? (LayerSetting.TypeEnum?)map.GetArea(x, y)?.layer;
        return ground is LayerSetting.TypeEnum.DepthSea or LayerSetting.TypeEnum.Lake or LayerSetting.TypeEnum.River;
    }

    /// <summary>Shows the army's ship on water, and its soldiers on land and on bridges.</summary>
    public void ShowOnTerrain(IntVector2 tile, bool bridged)
    {
        var isOnWater = !bridged && IsWater(tile.x, tile.y);
        root.SetActive(!isOnWater);
        if (isOnWater)
            boatController ??= CreateShip();
        boatController?.SetActive(isOnWater);
        if (!isOnWater && !isFighting)
            AdaptToClimate(WorldMapManager.Instance.GetArea(tile.x, tile.y));
    }

    /// <summary>
    /// Adapts the walking animation to the climate of the area. On the way home a climate never slows the army down.
    /// </summary>
    void AdaptToClimate(Area? area)
    {
        var climate = 0f;
        if (
            area is not null
            && API.Buff.GetClimateBuff((int)area.climate) is { } weather
            && API.Buff.GetEffectTypeInfo(Tolerant.Int(weather.BuffID)) is { Packages.Length: > 0 } effect
            && API.Buff.GetPackInfo(Tolerant.Int(effect.Packages)) is { } pack
        )
            climate = Math.Max(MarchTimes.Slowest, API.Buff.GetArmySpeedMul(pack) / Whole);
        if (march.eventType == MarchType.PURPOSE_TYPE_RETURN)
            climate = Math.Max(0, climate);
        var speed = (1 + climate) * (march.moveSpeed > 0 ? march.moveSpeed / UsualSpeed : 1);
        var steps = GetAnimationSpeed(look, LeaderSteps);
        foreach (var soldier in armyControllers)
            soldier.SetSpeed(soldier == leader ? speed * steps : speed);
    }

    BoatController CreateShip()
    {
        var harbour = TileMap.AddUpright("Ship", parent);
        var boat = new BoatController(harbour, default, march.boatStyle, march.boatLv, SortingLayer);
        boat.Init();
        var ship = LookOf(march.boatStyle, STYLE_TYPE.STYLE_TYPE_SHIPFLAG);
        shipPlace = new(GetTileOffset(ship) * Unit, 0);
        boat.SetSpeed(GetAnimationSpeed(ship, BoatSteps));
        boat.AutoPlay();
        API.Tools.SetLayer(harbour, "UI");
        boatController = boat;
        MoveShip();
        return boat;
    }

    public void Destroy()
    {
        foreach (var soldier in armyControllers)
            soldier.Destroy();
        armyControllers.Clear();
        boatController?.Destroy();
    }
}
