using Outside.Battle;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>A hero's soldiers and their flag.</summary>
public sealed partial class Team : EventDispatcher
{
    /// <summary>The flag stands behind its men; so far on the battlefield.</summary>
    const float Behind = 0.62f, FlagScale = 0.42f;
    /// <summary>Of the pole, in a figure's scale.</summary>
    public const float FlagHeight = 1.05f * FlagScale;

    readonly long handle;
    readonly int coefficient;
    readonly List<Actor> actors = [];
    readonly SceneObject root;
    SceneObject? flag;
    FlagController? flagController;
    Vector3 place;

    static IBattleLibrary Library => NativeToolsEx.Library;

    public Team(long handle, Transform parent, ShowAttack watching)
    {
        this.handle = handle;
        TeamId = Library.NativeGetTeamID(handle);
        Camp = (BATTLE_CAMP)Library.NativeGetArmyTypeByTeam(handle);
        coefficient = watching == ShowAttack.Defend ? -1 : 1;
        showDirection = BattleUtils.GetBattleDiretion(watching, Camp);
        root = new SceneObject("Team", parent);
        LoadFlag();
    }

    public int TeamId { get; }
    public BATTLE_CAMP Camp { get; }
    public ScreenSide showDirection { get; }
    public int TeamSoldierCount => Library.NativeGetTeamSoldierCount(handle);
    public IReadOnlyList<Actor> Actors => actors;

    /// <summary>The foot of the flag.</summary>
    public Vector3 ShowPos
    {
        get
        {
            place = NativeToolsEx.GetTeamPos(handle, place);
            return BattleUtils.TransformShowPos(place with { X = place.X + (Camp == BATTLE_CAMP.ATTACK ? -Behind : Behind) }, coefficient);
        }
    }
    public float ShowScale => BattleUtils.TransformShowScale(place);

    public bool IsAttackState
    {
        get
        {
            foreach (var actor in actors) if (actor.Fighting) return true;
            return false;
        }
    }

    public Actor Add(long actor)
    {
        var made = new Actor(actor, root.Transform, coefficient, showDirection);
        actors.Add(made);
        return made;
    }

    /// <inheritdoc cref="Actor.Update"/>
    public void Update(float share)
    {
        foreach (var actor in actors) actor.Update(share);
        if (flag is null) return;
        flag.Transform.Position = Vector3.Lerp(flag.Transform.Position, ShowPos, share);
        WaveAway();
    }

    public void SetSpeed(float speed)
    {
        foreach (var actor in actors) actor.SetSpeed(speed);
        flagController?.SetSpeed(speed);
    }

    public void Dead()
    {
        EngineObject.Destroy(flag);
        (flag, flagController) = (null, null);
    }

    public void Win()
    {
        foreach (var actor in actors) actor.Win();
    }

    public void Fail()
    {
        foreach (var actor in actors) actor.Fail(TeamSoldierCount);
    }

    public override void Destroy()
    {
        foreach (var actor in actors) actor.Destroy();
        actors.Clear();
        EngineObject.Destroy(root);
        base.Destroy();
    }

    /// <summary>The cloth never hides its own men.</summary>
    void WaveAway()
    {
        var scale = ShowScale * FlagScale;
        flag!.Transform.LocalScale = new(showDirection == ScreenSide.Left_Blue ? -scale : scale, scale, scale);
    }

    void LoadFlag()
    {
        var name = showDirection == ScreenSide.Left_Blue ? "Flag_Crown" : "Flag_Lion";
        if (Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.FlagModel + name) is not { } asset) return;
        flag = EngineObject.Copy(asset, root.Transform);
        flag.Layer = Layers.Of(FightScene.Layer);
        flagController = new(flag.Get<NonoDirData>());
        flagController.Init();
        flagController.SetSortingLayerName("Normal");
        flagController.Play(FlagController.CHARACTER_STAND);
        flag.Transform.Position = ShowPos;
        WaveAway();
    }
}
