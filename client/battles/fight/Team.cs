namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>A hero's soldiers and their flag.</summary>
public sealed partial class Team : EventDispatcher
{
    /// <summary>The flag stands behind the men, and their hero before it; so far on the battlefield.</summary>
    const float FlagBehind = 0.66f, LeaderBehind = 0.52f, RaisedSeconds = 1.5f, FlagScale = 0.42f, FlagFollows = 6;
    /// <summary>The share of its soldiers with which a team loses heart.</summary>
    const float Breaks = 0.4f;
    const float FarAway = 100, Shadow = 0.5f;
    /// <summary>Of the pole, in a figure's scale.</summary>
    public const float FlagHeight = 1.05f * FlagScale;

    readonly long handle;
    readonly int coefficient;
    readonly string hero;
    readonly List<Actor> actors = [];
    readonly SceneObject root;
    Banner? flag;
    Ranks? ranks;
    Vector2 place;
    /// <summary>The hero himself, below his flag. He raises his sword when he uses a skill.</summary>
    Soldier? leader;
    public Soldier? Leader => leader;
    int most, counted;
    float raises, gestures;

    public Team(long handle, Transform parent, ShowAttack watching, ArmyDataPlus? plus)
    {
        this.handle = handle;
        TeamId = NativeToolsEx.GetTeamID(handle);
        Camp = (BATTLE_CAMP)NativeToolsEx.GetTeamCamp(handle);
        coefficient = watching == ShowAttack.Defend ? -1 : 1;
        hero = plus?.HeroOf(TeamId) ?? "";
        showDirection = BattleUtils.GetBattleDiretion(watching, Camp);
        root = new SceneObject("Team", parent);
        flag = Banner.Of(plus?.FlagOf(Camp, showDirection) ?? default, showDirection, root.Transform);
        flag?.Stand(ShowPos, ShowScale * FlagScale);
        flag?.SetActive(API.Setting.ShowBattleFlag);
    }

    public int TeamId { get; }
    public BATTLE_CAMP Camp { get; }
    public ScreenSide showDirection { get; }
    public int TeamSoldierCount => NativeToolsEx.GetTeamSoldierCount(handle);
    public List<Actor> Actors => actors;

    public string GetTeamProp() => NativeToolsEx.GetTeamProp(handle);

    /// <summary>How much heart they have, from 0 to 1000.</summary>
    public int Morale => GetTeamProp().Split("morale:") is [_, var morale] ? Tolerant.Int(morale) : 0;

    /// <summary>What the library says that a team does.</summary>
    public enum State
    {
        TS_TYPE_NONE = -1, TS_TYPE_MARCH, TS_TYPE_COVER_MARCH, TS_TYPE_STANDBY, TS_TYPE_TAKE_COVER, TS_TYPE_MARCH_TARGET, TS_TYPE_FREE_MOVE,
        TS_TYPE_WAIT_TARGET, TS_TYPE_AVOID,
    }

    /// <summary>It takes cover: its men and their flag are but shadows.</summary>
    bool Hides => (State)NativeToolsEx.GetTeamState(handle) is State.TS_TYPE_COVER_MARCH or State.TS_TYPE_TAKE_COVER;

    /// <summary>The foot of the flag.</summary>
    public Vector3 ShowPos
    {
        get
        {
            place = NativeToolsEx.GetTeamPos(handle, place);
            return BattleUtils.TransformShowPos(Behind(FlagBehind), coefficient);
        }
    }
    /// <summary>Of its men, in the battle's scene.</summary>
    public Vector3 Middle => BattleUtils.TransformShowPos(NativeToolsEx.GetTeamPos(handle, place), coefficient);
    public float ShowScale => BattleUtils.TransformShowScale(place.Y);

    public bool IsAttackState
    {
        get
        {
            foreach (var actor in actors) if (actor.Fighting) return true;
            return false;
        }
    }

    /// <summary>The colour that a skill gives to its men.</summary>
    public Color Tint { set => ranks?.Tint = value; }
    /// <summary>What a skill lets its men do for so many seconds, unless they fight.</summary>
    public void Gesture(string animation, float seconds)
    {
        gestures = seconds;
        ranks?.Gesture = animation;
    }
    /// <summary>Where most of them look.</summary>
    public Ordovan.Launch.Define.GameDefine.Direction Facing
    {
        get
        {
            foreach (var actor in actors) foreach (var soldier in actor.Soldiers) if (soldier.Stands) return soldier.Facing;
            return Ordovan.Launch.Define.GameDefine.Direction.Right;
        }
    }

    public Actor Add(long actor)
    {
        var made = new Actor(actor);
        actors.Add(made);
        return made;
    }

    /// <summary>Its men come up, once all its figures are known.</summary>
    public void Muster(Crowd crowd, Dust dust)
    {
        ranks = new Ranks(root.Transform, coefficient, showDirection, dust, crowd);
        most = counted = TeamSoldierCount;
        place = NativeToolsEx.GetTeamPos(handle, place);
        // A hero whom nobody follows stays away.
        if (most == 0)
        {
            Dead();
            return;
        }
        foreach (var actor in actors)
        {
            actor.Muster(ranks, actors.Count);
            foreach (var soldier in actor.Soldiers) crowd.Add(soldier);
        }
        if (Soldier.PoolOf(showDirection == ScreenSide.Left_Blue ? "Leader_Blue" : "Leader_Red") is not { } leaders) return;
        crowd.Add(leader = new(leaders, ranks, Behind(LeaderBehind), default, rides: true, TeamId));
        leader.Wear(hero);
        AddEventListener(TEAM_EVENT_USE_SKILL, _ => raises = RaisedSeconds);
    }

    Vector2 Behind(float far) => place with { X = place.X + (Camp == BATTLE_CAMP.ATTACK ? -far : far) };

    /// <summary>After each step of the library.</summary>
    public void Lead()
    {
        Thin();
        foreach (var actor in actors) actor.Lead();
        if (leader is null) return;
        place = NativeToolsEx.GetTeamPos(handle, place);
        leader.Goal = Behind(LeaderBehind);
        if (counted == 0) leader.Flee();
        else leader.StandUp();
    }

    /// <summary>Then their flag, which stands on the ground, is but a shadow.</summary>
    bool AnyoneFlies
    {
        get
        {
            foreach (var actor in actors) if (actor is { Flies: true, Fallen: false }) return true;
            return false;
        }
    }

    public void Update(float seconds)
    {
        flag?.SetActive(API.Setting.ShowBattleFlag);
        var hides = Hides;
        ranks?.Alpha = hides ? Shadow : 1;
        flag?.SetAlpha(hides || AnyoneFlies ? Shadow : 1);
        foreach (var actor in actors) actor.Update(seconds);
        raises -= seconds;
        if (gestures > 0 && (gestures -= seconds) <= 0) ranks?.Gesture = "";
        leader?.Act(raises > 0 ? ActorController.CHARACTER_CHEER : ActorController.CHARACTER_STAND, default, seconds);
        flag?.Stand(Vector3.Lerp(flag.Foot, ShowPos, 1 - MathF.Exp(-FlagFollows * seconds)), ShowScale * FlagScale);
    }

    /// <summary>As many men stand as the team has soldiers left. Of a team that breaks some run away.</summary>
    void Thin()
    {
        var left = TeamSoldierCount;
        if (left == counted || most == 0) return;
        var more = left > counted;
        counted = left;
        var (men, standing) = (0, 0);
        foreach (var actor in actors)
        {
            // Out of a balloon come several.
            men += actor.Soldiers.Length;
            foreach (var soldier in actor.Soldiers) if (soldier.Stands) standing++;
        }
        var due = (men * left + most - 1) / most;
        for (; standing > due && Next() is { } next; standing--)
            if (left < most * Breaks && standing % 2 == 0) next.Flee();
            else next.Fall(0);
        // Whom his hero has healed stands up where he fell.
        for (; more && standing < due && Healed() is { } healed; standing++) healed.StandUp();
    }

    Soldier? Healed()
    {
        foreach (var actor in actors)
        {
            if (actor.Fallen) continue;
            foreach (var soldier in actor.Soldiers) if (!soldier.Stands) return soldier;
        }
        return null;
    }

    /// <summary>Whoever stands nearest to an enemy. The last man of a figure falls with it.</summary>
    Soldier? Next()
    {
        var (best, least) = ((Soldier?)null, float.MaxValue);
        foreach (var actor in actors)
        {
            var standing = 0;
            foreach (var soldier in actor.Soldiers) if (soldier.Stands) standing++;
            if (standing < 2) continue;
            foreach (var soldier in actor.Soldiers)
            {
                var far = soldier.Foe?.LengthSquared() ?? FarAway;
                if (soldier.Stands && far < least) (best, least) = (soldier, far);
            }
        }
        return best;
    }

    public void SetSpeed(float speed)
    {
        foreach (var actor in actors) actor.SetSpeed(speed);
        leader?.SetSpeed(speed);
        flag?.SetSpeed(speed);
    }

    public void Dead()
    {
        flag?.Destroy();
        flag = null;
    }

    public void Win()
    {
        foreach (var actor in actors) foreach (var soldier in actor.Soldiers) soldier.Cheer();
        leader?.Cheer();
    }

    /// <summary>Nobody won: the weapons are lowered.</summary>
    public void Rest()
    {
        foreach (var actor in actors) actor.Rest();
    }

    /// <summary>Whoever still stands has lost all the same.</summary>
    public void Fail()
    {
        leader?.Flee();
        foreach (var actor in actors)
            if (TeamSoldierCount < 1) actor.Dead();
            else foreach (var soldier in actor.Soldiers) soldier.Flee();
    }

    public override void Destroy()
    {
        foreach (var actor in actors) actor.Destroy();
        leader?.Destroy();
        actors.Clear();
        EngineObject.Destroy(root);
        base.Destroy();
    }
}
