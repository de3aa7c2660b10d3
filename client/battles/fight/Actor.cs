using Outside.Battle;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// A figure of the battle library, which stands for some of a team's soldiers. A few of them are drawn, and do what the
/// library reports about the figure.
/// </summary>
public sealed class Actor(long handle)
{
    /// <summary>The current activity of a figure, as the battle library reports it.</summary>
    public enum ActorBaseState
    {
        ACTOR_BASE_STATE_NONE = (int)FigureState.None,

        /// <summary>The figure stands still.</summary>
        ACTOR_BASE_STATE_IDLE = (int)FigureState.Idle,
        ACTOR_BASE_STATE_MOVE = (int)FigureState.Move,
        ACTOR_BASE_STATE_ATTACK = (int)FigureState.Attack,

        /// <summary>The figure attacks while it moves.</summary>
        ACTOR_BASE_STATE_MOVE_ATTACK = (int)FigureState.MoveAttack,
        ACTOR_BASE_STATE_DEAD = (int)FigureState.Dead,

        /// <summary>The figure is stunned.</summary>
        ACTOR_BASE_STATE_DIZZY = (int)FigureState.Dizzy,

        /// <summary>The figure can't move.</summary>
        ACTOR_BASE_STATE_IMMOBILIZE = (int)FigureState.Immobilised,
    }

    /// <summary>The battle library's number for an attack from a distance.</summary>
    public const int RemoteAttack = (int)AttackKind.Remote;

    // Kinds of figures that are drawn as one machine, not as several soldiers.
    const int Catapult = 10;
    const int Balloon = 11;

    /// <summary>
    /// The battle library's layer for figures on the ground. Balloons fly <see cref="SkyHeight"/> above it, in the
    /// scale of the figure.
    /// </summary>
    const int Ground = 0;

    const float SkyHeight = 1;
    const float RiseSeconds = 1;
    const int Rider = 1;

    // The number of soldiers that are drawn for a whole team. They are divided among the team's figures, and each
    // figure gets from one to three of them.
    const int SoldiersPerTeam = 18;
    const int RidersPerTeam = 12;
    const int MaxSoldiers = 3;

    const float HorseLength = 1.35f;
    const float MaxFallDelay = 0.35f;
    const float MinAttackSpeed = 0.2f;

    /// <summary>
    /// Every fourth figure that isn't a machine carries a small flag, over the head of its first standing soldier.
    /// </summary>
    const int FiguresPerFlag = 4;

    const string SmallFlag = "SmallFlag";
    const float FlagScale = 0.19f;
    const float FlagHeight = 0.24f;
    const float FlagDepth = 0.0001f;

    /// <summary>
    /// Sideways distance of a machine from its figure's position, so that two machines of a team stand side by side.
    /// </summary>
    const float MachineOffset = 0.32f;

    /// <summary>
    /// The positions of a figure's soldiers: one row for a single soldier, one for two and one for three. With them,
    /// the soldiers of many figures form straight rows.
    /// </summary>
    static readonly Vector2[][] slots =
    [
        [default],
        [new(0.08f, 0.08f), new(-0.08f, -0.08f)],
        [new(0.1f, 0.02f), new(-0.06f, 0.1f), new(-0.05f, -0.1f)],
    ];

    Soldier[] soldiers = [];

    /// <summary>The balloon that the soldiers landed with. It stays on the ground as a wreck.</summary>
    Soldier? wreck;

    TeamLook? teamLook;
    Vector2 position = NativeToolsEx.GetActorPos(handle, lastPosition: default);
    Vector2 wayToTarget;
    string action = ActorController.CHARACTER_STAND;
    Banner? flag;

    /// <summary>Seconds until a destroyed figure plays its explosion.</summary>
    float playDeadEffectSecond = float.MaxValue;

    /// <summary>The playback speed of the battle.</summary>
    float speed = 1;

    /// <summary>The attack speed of the soldiers, relative to the normal one.</summary>
    float attackSpeed = 1;

    /// <summary>Creates the soldiers that are drawn for this figure.</summary>
    /// <param name="figures">The number of figures in the team.</param>
    public void CreateSoldiers(TeamLook look, int figures)
    {
        var isRider = NativeToolsEx.GetSoldierType(handle) == Rider;
        var isMachine = Kind is Catapult or Balloon;
        var model = GetModelName(look.Side == ScreenSide.Left_Blue);
        if ((isMachine ? Soldier.PoolOf(model) : FindSoldierPool(model)) is not { } pool)
            return;
        soldiers =
        [
            .. GetSlots(isMachine, isRider, figures)
                .Select(
                    (slot, index) =>
                        new Soldier(pool, look, position, slot, isRider || isMachine, Id * MaxSoldiers + index)
                ),
        ];
        teamLook = look;
        if (Id % FiguresPerFlag == 0 && !isMachine)
            flag = Banner.Create(new(SmallFlag, Scale: 1, Offset: default), look.Side, look.Root);
        IsFlying = Kind == Balloon;
        if (IsFlying)
            foreach (var soldier in soldiers)
                soldier.Fly(SkyHeight, seconds: 0);
    }

    /// <summary>
    /// Returns the name of the model. The blue soldiers wear the style of the player's city, and the red ones the other
    /// style.
    /// </summary>
    string GetModelName(bool isBlue)
    {
        var europeanModel = "";
        var asianModel = "";
        Tables
            .Get<DSubSoldierTypeInfoSer>()
            ?.GetSoldierModel(NativeToolsEx.GetSubSoldierType(handle), ref europeanModel, ref asianModel);
        var isAsianCity = API.Role.InnerCityStyle == (int)BuildStyle.ChineseStyle;
        return (isBlue == isAsianCity ? asianModel : europeanModel) + (isBlue ? "_Blue" : "_Red");
    }

    /// <summary>Returns the positions of the figure's soldiers, relative to its middle.</summary>
    /// <param name="figures">The number of figures in the team.</param>
    Vector2[] GetSlots(bool isMachine, bool isRider, int figures)
    {
        if (isMachine)
            return [new(Id % 2 == 0 ? MachineOffset : -MachineOffset, 0)];
        var soldierCount = (isRider ? RidersPerTeam : SoldiersPerTeam) / Math.Max(1, figures);
        var positions = slots[Math.Clamp(soldierCount, 1, MaxSoldiers) - 1];
        return isRider ? Array.ConvertAll(positions, static slot => slot * HorseLength) : positions;
    }

    /// <summary>Returns the pool of a soldier model, in 3D if the player has chosen that in the settings.</summary>
    static PrefabPools? FindSoldierPool(string name) =>
        Soldier.PoolOf(API.Setting.BattleSoldiers3D ? RoundSoldiers.GetModelName(name) : name);

    public Soldier[] Soldiers => soldiers;
    public int Id { get; } = NativeToolsEx.GetActorID(handle);
    public bool IsFallen { get; private set; }

    /// <summary>Whether the figure is in the air above the battlefield.</summary>
    public bool IsFlying { get; private set; }

    public ActorBaseState State => (ActorBaseState)NativeToolsEx.GetActorState(handle);

    /// <summary>Returns the figure's properties as "name:value;name:value", for testers.</summary>
    public string GetActorProp() => NativeToolsEx.GetActorProp(handle);

    int Kind => Tables.Get<DSubSoldierTypeInfoSer>()?.GetActorType(NativeToolsEx.GetSubSoldierType(handle)) ?? 0;

    /// <summary>Whether the figure throws stones instead of shooting arrows.</summary>
    public bool ThrowsStones => Kind is Catapult or Balloon;

    public bool IsFighting =>
        !IsFallen && State is ActorBaseState.ACTOR_BASE_STATE_ATTACK or ActorBaseState.ACTOR_BASE_STATE_MOVE_ATTACK;

    /// <summary>
    /// Asks the battle library where the figure is now and what it does, and lets its soldiers follow.
    /// </summary>
    public void FollowLibrary()
    {
        if (IsFallen)
            return;
        position = NativeToolsEx.GetActorPos(handle, position);
        foreach (var soldier in soldiers)
            soldier.TargetPosition = position + soldier.Slot;
        wayToTarget = NativeToolsEx.GetActorPos(NativeToolsEx.GetActorTarget(handle), position) - position;
        var state = State;
        action = state switch
        {
            ActorBaseState.ACTOR_BASE_STATE_MOVE_ATTACK when NativeToolsEx.GetActorAttackType(handle) == RemoteAttack =>
                ActorController.CHARACTER_MOVE_BACK,
            ActorBaseState.ACTOR_BASE_STATE_MOVE_ATTACK => ActorController.CHARACTER_MOVE_ATTACK,
            ActorBaseState.ACTOR_BASE_STATE_ATTACK when NativeToolsEx.GetActorAttackType(handle) == RemoteAttack =>
                ActorController.CHARACTER_REMOTE_ATTACK,
            ActorBaseState.ACTOR_BASE_STATE_ATTACK => ActorController.CHARACTER_ATTACK,
            _ => ActorController.CHARACTER_STAND,
        };
        var newAttackSpeed =
            state == ActorBaseState.ACTOR_BASE_STATE_ATTACK
                ? Math.Max(MinAttackSpeed, 1 + NativeToolsEx.GetActorAttackSpeedPercent(handle) / 100f)
                : 1;
        if (newAttackSpeed == attackSpeed)
            return;
        attackSpeed = newAttackSpeed;
        SetSpeed(speed);
    }

    /// <summary>Shows the riders' charge into the enemy's line.</summary>
    public void Charge()
    {
        foreach (var soldier in soldiers)
            soldier.Charge();
    }

    /// <summary>Makes the figure's soldiers stand still.</summary>
    public void Rest() => action = ActorController.CHARACTER_STAND;

    public void Update(float seconds)
    {
        foreach (var soldier in soldiers)
            soldier.Update(action, wayToTarget, seconds);
        wreck?.Update(action, wayToTarget, seconds);
        playDeadEffectSecond -= seconds;
        if (flag is null)
            return;
        Soldier? bearer = null;
        foreach (var soldier in soldiers)
        {
            if (!soldier.IsStanding)
                continue;
            bearer = soldier;
            break;
        }
        flag.SetActive(bearer is not null);
        if (bearer is not null)
            flag.Stand(
                bearer.ShowPosition + new Vector3(0, FlagHeight * bearer.ShowScale, FlagDepth),
                bearer.ShowScale * FlagScale
            );
    }

    /// <summary>
    /// Returns the explosion of a destroyed figure and its place, once, when its delay is over. Otherwise returns null.
    /// </summary>
    public (string Effect, Vector3 Place)? TakeExplosion()
    {
        if (playDeadEffectSecond > 0 || soldiers.Length == 0)
            return null;
        playDeadEffectSecond = float.MaxValue;
        return DeadEffect?.ItemName is { Length: > 0 } effect ? (effect, (wreck ?? soldiers[0]).ShowPosition) : null;
    }

    SF_ItemInfo? DeadEffect =>
        Tables
            .Get<DSubSoldierTypeInfoSer>()
            ?.GetInfoBySubSoldierType(NativeToolsEx.GetSubSoldierType(handle))
            ?.DeadEffect;

    /// <summary>Moves the figure to another layer. When a balloon lands, its soldiers go on by foot.</summary>
    public void ChangeLayer(float seconds, int layer)
    {
        IsFlying = layer != Ground;
        foreach (var soldier in soldiers)
            soldier.Fly(IsFlying ? SkyHeight : 0, seconds);
        var modelName = Tables
            .Get<DSubSoldierTypeInfoSer>()
            ?.GetTransformSoldierModel(NativeToolsEx.GetSubSoldierType(handle))
            ?? "";
        if (
            layer != Ground
            || teamLook is null
            || modelName.Length == 0
            || FindSoldierPool(modelName + (teamLook.Side == ScreenSide.Left_Blue ? "_Blue" : "_Red")) is not { } pool
            || soldiers is not [var balloon]
        )
            return;
        wreck = balloon;
        wreck.Fall(seconds);
        soldiers =
        [
            .. slots[MaxSoldiers - 1]
                .Select(
                    (slot, index) =>
                        new Soldier(pool, teamLook, position, slot, isRider: false, Id * MaxSoldiers + index)
                ),
        ];
        foreach (var soldier in soldiers)
            teamLook.Crowd.Add(soldier);
        SetSpeed(speed);
    }

    /// <summary>
    /// Makes the figure's soldiers fall one after the other, and starts the countdown to its explosion if it has one.
    /// </summary>
    public void Dead()
    {
        if (!IsFallen && DeadEffect is { } effect)
            playDeadEffectSecond = effect.ItemVaule;
        IsFallen = true;
        for (var i = 0; i < soldiers.Length; i++)
            soldiers[i].Fall(MaxFallDelay * i / soldiers.Length);
    }

    /// <summary>Makes the fallen soldiers of the figure stand up again.</summary>
    public void Reviev()
    {
        IsFallen = false;
        playDeadEffectSecond = float.MaxValue;
        foreach (var soldier in soldiers)
        {
            soldier.StandUp();
            if (IsFlying)
                soldier.Fly(SkyHeight, RiseSeconds);
        }
    }

    /// <summary>Returns a random soldier who is still standing, or null.</summary>
    public Soldier? GetRandomSoldier()
    {
        var start = soldiers.Length == 0 ? 0 : GameLoop.Random.Next(soldiers.Length);
        for (var i = 0; i < soldiers.Length; i++)
            if (soldiers[(start + i) % soldiers.Length] is { IsStanding: true } soldier)
                return soldier;
        return null;
    }

    public void SetSpeed(float speed)
    {
        this.speed = speed;
        foreach (var soldier in soldiers)
            soldier.SetSpeed(speed * attackSpeed);
        flag?.SetSpeed(speed * attackSpeed);
    }

    public void Destroy()
    {
        foreach (var soldier in soldiers)
            soldier.Destroy();
        wreck?.Destroy();
    }
}
