using Outside.Battle;
using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>A hero's soldiers and their flag.</summary>
public sealed partial class Team : EventDispatcher
{
    // How far the flag and the hero stand behind the middle of the soldiers on the battlefield. The hero stands in
    // front of the flag.
    const float FlagDistance = 0.66f;
    const float LeaderDistance = 0.52f;
    const float SwordSeconds = 1.5f;
    const float FlagScale = 0.42f;
    const float FlagFollowSpeed = 6;
    const float HidingAlpha = 0.5f;

    /// <summary>The height of the flagpole, in the scale of a figure.</summary>
    public const float FlagHeight = 1.05f * FlagScale;

    readonly long handle;
    readonly int coefficient;
    readonly string hero;
    readonly List<Actor> actors = [];
    readonly SceneObject root;
    Banner? flag;
    TeamLook? teamLook;
    Vector2 position;
    float swordSeconds;
    float gestureSeconds;

    public Team(long handle, Transform parent, ShowAttack watching, ArmyDataPlus? extraData)
    {
        this.handle = handle;
        TeamId = NativeToolsEx.GetTeamID(handle);
        Camp = (BATTLE_CAMP)NativeToolsEx.GetTeamCamp(handle);
        coefficient = watching == ShowAttack.Defend ? -1 : 1;
        hero = extraData?.GetHero(TeamId) ?? "";
        showDirection = BattleUtils.GetBattleDiretion(watching, Camp);
        root = new SceneObject("Team", parent);
        flag = Banner.Create(extraData?.GetFlag(Camp, showDirection) ?? default, showDirection, root.Transform);
        flag?.Stand(ShowPos, ShowScale * FlagScale);
        flag?.SetActive(API.Setting.ShowBattleFlag);
    }

    public int TeamId { get; }
    public BATTLE_CAMP Camp { get; }

    /// <summary>The side of the screen on which the team stands.</summary>
    public ScreenSide showDirection { get; }
    public int TeamSoldierCount => NativeToolsEx.GetTeamSoldierCount(handle);
    public List<Actor> Actors => actors;

    /// <summary>
    /// The soldier who shows the team's hero. He stands below the flag, and raises his sword when he uses a skill.
    /// </summary>
    public Soldier? Leader { get; private set; }

    /// <summary>Returns the team's properties as "name:value;name:value", for testers.</summary>
    public string GetTeamProp() => NativeToolsEx.GetTeamProp(handle);

    /// <summary>The team's morale, from 0 to 1000.</summary>
    public int Morale => GetTeamProp().Split("morale:") is [_, var morale] ? Tolerant.Int(morale) : 0;

    /// <summary>The current activity of a team, as the battle library reports it.</summary>
    public enum State
    {
        /// <summary>The team has no soldiers left.</summary>
        TS_TYPE_NONE = (int)TeamState.None,

        /// <summary>The team marches towards the enemy.</summary>
        TS_TYPE_MARCH = (int)TeamState.March,

        /// <summary>The team marches under cover. The battle library doesn't report this yet.</summary>
        TS_TYPE_COVER_MARCH = (int)TeamState.CoverMarch,

        /// <summary>The team waits for its turn to start.</summary>
        TS_TYPE_STANDBY = (int)TeamState.Standby,

        /// <summary>The team stands under cover. The battle library doesn't report this yet.</summary>
        TS_TYPE_TAKE_COVER = (int)TeamState.TakeCover,

        /// <summary>The team marches to a target. The battle library doesn't report this yet.</summary>
        TS_TYPE_MARCH_TARGET = (int)TeamState.MarchToTarget,

        /// <summary>The team has been in a fight, and now looks for enemies by itself.</summary>
        TS_TYPE_FREE_MOVE = (int)TeamState.FreeMove,

        /// <summary>Not in use: the team waits for an enemy to attack.</summary>
        TS_TYPE_WAIT_TARGET = (int)TeamState.WaitForTarget,

        /// <summary>Not in use: the team avoids its enemies.</summary>
        TS_TYPE_AVOID = (int)TeamState.Avoid,
    }

    /// <summary>Whether the team is taking cover. Its soldiers and its flag are half transparent then.</summary>
    bool IsTakingCover =>
        (State)NativeToolsEx.GetTeamState(handle) is State.TS_TYPE_COVER_MARCH or State.TS_TYPE_TAKE_COVER;

    /// <summary>The foot of the flagpole, in the battle's scene.</summary>
    public Vector3 ShowPos
    {
        get
        {
            position = NativeToolsEx.GetTeamPos(handle, position);
            return BattleUtils.TransformShowPos(GetPositionBehind(FlagDistance), coefficient);
        }
    }

    /// <summary>The middle of the soldiers, in the battle's scene.</summary>
    public Vector3 Middle => BattleUtils.TransformShowPos(NativeToolsEx.GetTeamPos(handle, position), coefficient);

    public float ShowScale => BattleUtils.TransformShowScale(position.Y);

    public bool IsAttackState
    {
        get
        {
            foreach (var actor in actors)
                if (actor.IsFighting)
                    return true;
            return false;
        }
    }

    /// <summary>The colour that a skill gives to the team's soldiers.</summary>
    public Color Tint
    {
        set => teamLook?.Tint = value;
    }

    /// <summary>
    /// Plays an animation on the team's soldiers for some seconds. Soldiers who are fighting ignore it.
    /// </summary>
    public void Gesture(string animation, float seconds)
    {
        gestureSeconds = seconds;
        teamLook?.Gesture = animation;
    }

    /// <summary>The direction in which the first standing soldier looks, like most others of the team.</summary>
    public Direction Facing
    {
        get
        {
            foreach (var actor in actors)
            foreach (var soldier in actor.Soldiers)
                if (soldier.IsStanding)
                    return soldier.Facing;
            return Direction.Right;
        }
    }

    public Actor Add(long actor)
    {
        var figure = new Actor(actor);
        actors.Add(figure);
        return figure;
    }

    /// <summary>
    /// Creates the soldiers and their leader. Must be called after the battle library has reported all figures of the
    /// team.
    /// </summary>
    public void CreateSoldiers(Crowd crowd, Dust dust)
    {
        teamLook = new TeamLook(root.Transform, coefficient, showDirection, dust, crowd);
        initialSoldiers = TeamSoldierCount;
        lastSoldierCount = initialSoldiers;
        position = NativeToolsEx.GetTeamPos(handle, position);
        // Don't show a hero who has no soldiers.
        if (initialSoldiers == 0)
        {
            Dead();
            return;
        }
        foreach (var actor in actors)
        {
            actor.CreateSoldiers(teamLook, actors.Count);
            foreach (var soldier in actor.Soldiers)
                crowd.Add(soldier);
        }
        if (Soldier.PoolOf(showDirection == ScreenSide.Left_Blue ? "Leader_Blue" : "Leader_Red") is not { } leaderPool)
            return;
        Leader = new(leaderPool, teamLook, GetPositionBehind(LeaderDistance), slot: default, isRider: true, TeamId);
        crowd.Add(Leader);
        Leader.SetHead(hero);
        AddEventListener(TEAM_EVENT_USE_SKILL, _ => swordSeconds = SwordSeconds);
    }

    Vector2 GetPositionBehind(float distance) =>
        position with
        {
            X = position.X + (Camp == BATTLE_CAMP.ATTACK ? -distance : distance),
        };

    /// <summary>Updates the team after each step of the battle library.</summary>
    public void FollowLibrary()
    {
        UpdateStandingSoldiers();
        foreach (var actor in actors)
            actor.FollowLibrary();
        if (Leader is null)
            return;
        position = NativeToolsEx.GetTeamPos(handle, position);
        Leader.TargetPosition = GetPositionBehind(LeaderDistance);
        if (lastSoldierCount == 0)
            Leader.Flee();
        else
            Leader.StandUp();
    }

    /// <summary>
    /// Whether a figure of the team is in the air. The flag, which stands on the ground, is half transparent then.
    /// </summary>
    bool IsAnyoneFlying
    {
        get
        {
            foreach (var actor in actors)
                if (actor is { IsFlying: true, IsFallen: false })
                    return true;
            return false;
        }
    }

    public void Update(float seconds)
    {
        flag?.SetActive(API.Setting.ShowBattleFlag);
        var isHiding = IsTakingCover;
        teamLook?.Alpha = isHiding ? HidingAlpha : 1;
        flag?.SetAlpha(isHiding || IsAnyoneFlying ? HidingAlpha : 1);
        foreach (var actor in actors)
            actor.Update(seconds);
        swordSeconds -= seconds;
        if (gestureSeconds > 0)
        {
            gestureSeconds -= seconds;
            if (gestureSeconds <= 0)
                teamLook?.Gesture = "";
        }
        Leader?.Update(
            swordSeconds > 0 ? ActorController.CHARACTER_CHEER : ActorController.CHARACTER_STAND,
            target: default,
            seconds
        );
        flag?.Stand(Vector3.Lerp(flag.Foot, ShowPos, 1 - MathF.Exp(-FlagFollowSpeed * seconds)), ShowScale * FlagScale);
    }

    public void SetSpeed(float speed)
    {
        foreach (var actor in actors)
            actor.SetSpeed(speed);
        Leader?.SetSpeed(speed);
        flag?.SetSpeed(speed);
    }

    /// <summary>Removes the flag of a team that has lost all its soldiers.</summary>
    public void Dead()
    {
        flag?.Destroy();
        flag = null;
    }

    /// <summary>Makes the soldiers and their leader cheer.</summary>
    public void Win()
    {
        foreach (var actor in actors)
        foreach (var soldier in actor.Soldiers)
            soldier.Cheer();
        Leader?.Cheer();
    }

    /// <summary>Makes the soldiers lower their weapons after a draw.</summary>
    public void Rest()
    {
        foreach (var actor in actors)
            actor.Rest();
    }

    /// <summary>Shows that the team has lost: soldiers who are still standing run away.</summary>
    public void Fail()
    {
        Leader?.Flee();
        foreach (var actor in actors)
            if (TeamSoldierCount < 1)
                actor.Dead();
            else
                foreach (var soldier in actor.Soldiers)
                    soldier.Flee();
    }

    public override void Destroy()
    {
        foreach (var actor in actors)
            actor.Destroy();
        Leader?.Destroy();
        actors.Clear();
        EngineObject.Destroy(root);
        base.Destroy();
    }
}
