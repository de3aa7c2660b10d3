using SoldierType = Ordovan.Launch.Define.GameDefine.SoldierType;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The figures of an army on the world map: a block of soldiers for each soldier type, the figure of its player's march
/// style in front of them, and the ship that replaces them all on water.
/// </summary>
sealed partial class MarchFormation
{
    // The length of one unit of the formation on the map's plane.
    const float Unit = 360;
    const float FigureSize = 210 / Unit;
    const float Spread = 0.7f;
    const float RegroupSeconds = 1.2f;

    // Values for the speed of the walking animation. Speed bonuses are given in ten thousandths.
    const float SpeedMultiplierBase = 10_000;
    const float DefaultSpeed = 85;
    const float LeaderAnimationSpeed = 0.6f;
    const float BoatAnimationSpeed = 1;

    const int SortingOrder = 100;
    const int OrdersPerUnit = 50;
    const string SortingLayer = "High";

    /// <summary>
    /// If the map already shows this many marches, new ones get fewer figures. The same applies to standing armies.
    /// </summary>
    public const int ManyMarches = 12;

    /// <summary>
    /// If the map already shows this many marches, new ones get as few figures as possible. The same applies to
    /// standing armies.
    /// </summary>
    public const int CrowdedMap = 40;

    readonly MarchInfo march;
    readonly bool isEuropean;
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
    Vector3[] offsetsFromPlaces = [];

    float regroupStart;
    bool isFighting;

    /// <summary>Whether the map shows the army's ship, and not its soldiers.</summary>
    bool isOnWater;

    /// <summary>
    /// The figure of the march style. It walks in front at its own animation speed, and is hidden during fights.
    /// </summary>
    MapArmyController? leader;

    /// <summary>The settings of the march style that the army's player has chosen.</summary>
    StyleConfInfo? leaderStyle;

    /// <summary>Whether the army stays on its tile.</summary>
    public bool IsStationary { get; init; }

    /// <param name="otherMarches">How many marches the map already shows, or for a standing army how many standing
    /// armies. With many, each gets fewer figures to keep the map fast.</param>
    public MarchFormation(MarchInfo march, Transform parent, int otherMarches = 0)
    {
        this.march = march;
        this.parent = parent;
        // The march style of the player who is looking at the map can replace the European soldiers of all marches.
        isEuropean =
            march.isEuropean
            && GetStyle(API.Role.MarchStyle, STYLE_TYPE.STYLE_TYPE_MARCHFLAG) is not { ContinentStyle: > 0 };
        root = TileMap.AddUpright("Soldiers", parent, Unit);
        if (march.fightResult == FightResultType.Failure)
            AddBeaten();
        else
            AddBlocks(otherMarches);
        if (otherMarches < ManyMarches && march.fightResult != FightResultType.Failure)
            mSmokeObje = AddDust();
        API.Tools.SetLayer(root, "UI");
    }

    /// <summary>
    /// Turns the formation to its course and plays the animation. Soldiers closer to the viewer are drawn over those
    /// behind them.
    /// </summary>
    /// <param name="isNarrow">Whether the soldiers stand closer together side by side, as on a bridge.</param>
    public void Play(Vector3 from, Vector3 to, string animation, bool isNarrow = false)
    {
        var rotation = Matrix4x4.CreateRotationZ(float.DegreesToRadians(MathTools.GetAngle(from, to)));
        leader?.SetActive(animation != MapArmyController.ARMY_ATTACK);
        foreach (var soldier in armyControllers)
        {
            var isWorking = march.isLeaderWorking && soldier == leader && animation == MapArmyController.ARMY_STAND;
            soldier.Play(from, to, isWorking ? MapArmyController.ARMY_WORK : animation);
            var position = Vector3.Transform(
                soldier.formationPos * new Vector3(Spread, isNarrow ? Spread / 2 : Spread, Spread),
                rotation
            );
            var offset = Vector2.Zero;
            var additionalOrder = 0;
            if (soldier == leader && leaderStyle is not null)
            {
                offset = GetTileOffset(leaderStyle) + new Vector2(0, leaderStyle.LandShowOffset.Y);
                additionalOrder = leaderStyle.OrderInLayer;
            }
            soldier.FormationPlace = new(
                position.X + offset.X,
                position.Y * TileMap.HeightScale + offset.Y,
                position.Z
            );
            soldier.gameObject?.Transform.LocalPosition = soldier.FormationPlace;
            soldier.SetOrderInLayer(SortingOrder + additionalOrder - (int)(position.Y * OrdersPerUnit));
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
    Vector2 GetTileOffset(StyleConfInfo? style) => IsStationary && style is not null ? style.GridOffset : default;

    float GetAnimationSpeed(StyleConfInfo? style, float defaultSpeed)
    {
        var speed = IsStationary ? style?.IdleSpeed : style?.MoveSpeed;
        return speed > 0 ? speed.Value : defaultSpeed;
    }

    /// <summary>
    /// Lets the soldiers begin where they stood at the end of a fight, and return to their places in the formation.
    /// </summary>
    public void StartFromFight(MarchFormation previousFormation)
    {
        var toLocal = root.Transform.ToLocal;
        offsetsFromPlaces = new Vector3[armyControllers.Count];
        for (var i = 0; i < Math.Min(offsetsFromPlaces.Length, previousFormation.armyControllers.Count); i++)
            if (
                armyControllers[i].gameObject is not null
                && previousFormation.armyControllers[i].gameObject is { Alive: true } previousFigure
            )
                offsetsFromPlaces[i] =
                    Vector3.Transform(previousFigure.Transform.Position, toLocal) - armyControllers[i].FormationPlace;
        regroupStart = Time.Now;
        MoveToPlaces();
    }

    /// <summary>Moves the soldiers closer to their places in the formation.</summary>
    public void MoveToPlaces()
    {
        if (offsetsFromPlaces.Length == 0)
            return;
        var remainingShare = 1 - Math.Clamp((Time.Now - regroupStart) / RegroupSeconds, 0, 1);
        for (var i = 0; i < offsetsFromPlaces.Length; i++)
            armyControllers[i]
                .gameObject
                ?.Transform.LocalPosition = armyControllers[i].FormationPlace + offsetsFromPlaces[i] * remainingShare;
        if (remainingShare == 0)
            offsetsFromPlaces = [];
    }

    /// <summary>Returns a place at the target of an attack, for a soldier or for a ship.</summary>
    /// <param name="isRemote">Whether the soldier or the ship fights from a distance.</param>
    public delegate ArmyPoint FightPointSource(bool isRemote, bool isShip);

    /// <summary>
    /// Places the soldiers around the target, facing it, and plays the attack. On water, the ship takes their place.
    /// </summary>
    public void Attack(TileMap map, Vector3 target, FightPointSource getFightPoint)
    {
        var targetPosition = map.UIPosToWorldPos(target);
        isFighting = true;
        if (isOnWater)
        {
            heading = (map.UIPosToWorldPos(getFightPoint(isRemote: true, isShip: true).Position), targetPosition);
            MoveShip();
            return;
        }
        var toLocal = root.Transform.ToLocal;
        leader?.SetActive(false);
        foreach (var soldier in armyControllers)
        {
            if (soldier == leader)
                continue;
            var position = map.UIPosToWorldPos(getFightPoint(soldier.IsRemote, isShip: false).Position);
            var localPosition = Vector3.Transform(position, toLocal);
            soldier.gameObject?.Transform.LocalPosition = localPosition;
            soldier.SetOrderInLayer(SortingOrder - (int)(localPosition.Y / TileMap.HeightScale * OrdersPerUnit));
            soldier.Play(position, targetPosition, MapArmyController.ARMY_ATTACK);
            soldier.SetSpeed(1);
        }
        mSmokeObje?.SetActive(false);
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
        var ground = map.GetTileByDataCoord(x, y)?.GetTerrainType() ?? map.GetArea(x, y)?.layer;
        return ground is { } known && BuildSite.IsWater((Ground)known);
    }

    /// <summary>Shows the army's ship on water, and its soldiers on land and on bridges.</summary>
    public void ShowOnTerrain(IntVector2 tile, bool isOnBridge)
    {
        isOnWater = !isOnBridge && IsWater(tile.x, tile.y);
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
        var climateBonus = 0f;
        if (
            area is not null
            && API.Buff.GetClimateBuff((int)area.climate) is { } climateBuff
            && API.Buff.GetEffectTypeInfo(Tolerant.Int(climateBuff.BuffID)) is { Packages.Length: > 0 } effect
            && API.Buff.GetPackInfo(Tolerant.Int(effect.Packages)) is { } pack
        )
            climateBonus = Math.Max(MarchTimes.Slowest, API.Buff.GetArmySpeedMul(pack) / SpeedMultiplierBase);
        if (march.eventType == MarchType.PURPOSE_TYPE_RETURN)
            climateBonus = Math.Max(0, climateBonus);
        var speed = (1 + climateBonus) * (march.moveSpeed > 0 ? march.moveSpeed / DefaultSpeed : 1);
        var leaderSpeed = GetAnimationSpeed(leaderStyle, LeaderAnimationSpeed);
        foreach (var soldier in armyControllers)
            soldier.SetSpeed(soldier == leader ? speed * leaderSpeed : speed);
    }

    BoatController CreateShip()
    {
        var shipParent = TileMap.AddUpright("Ship", parent);
        var boat = new BoatController(shipParent, default, march.boatStyle, march.boatLv, SortingLayer);
        boat.Init();
        var shipStyle = GetStyle(march.boatStyle, STYLE_TYPE.STYLE_TYPE_SHIPFLAG);
        shipPlace = new(GetTileOffset(shipStyle) * Unit, 0);
        boat.SetSpeed(GetAnimationSpeed(shipStyle, BoatAnimationSpeed));
        boat.AutoPlay();
        API.Tools.SetLayer(shipParent, "UI");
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
