using Outside.Battle;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>A soldier's figure. It does what the library says of it.</summary>
public sealed class Actor
{
    enum State { None = -1, Idle, Move, Attack, MoveAttack, Dead, Dizzy, Immobilised }

    public const int RemoteAttack = 0;
    /// <summary>Seconds for which it looks at one enemy.</summary>
    const float TargetSeconds = 0.2f;

    static readonly Color plain = new(1, 1, 1), inTheDust = new(0.7f, 0.68f, 0.64f);

    readonly long handle;
    readonly int coefficient;
    readonly SceneObject root;
    readonly PrefabPools? pool;
    readonly SceneObject? model;
    readonly ActorController? controller;
    Vector3 place, shown;
    float turned;
    bool fallen;

    static IBattleLibrary Library => NativeToolsEx.Library;

    public Actor(long handle, Transform parent, int coefficient, ScreenSide side)
    {
        (this.handle, this.coefficient) = (handle, coefficient);
        root = new SceneObject("Actor", parent) { Layer = Layers.Of(FightScene.Layer) };
        var (euro, asia) = ("", "");
        DSerMgr.Ins.SubSoldierTypeInfoSer?.GetSoldierModel(Library.NativeGetSubSoldierType(handle), ref euro, ref asia);
        var name = side == ScreenSide.Left_Blue ? euro + "_Blue" : asia + "_Red";
        pool = Helper.Pool.PopPool<PrefabPools>(name)
            ?? (Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.SoldierModel + name) is { } asset ? Helper.Pool.Create(name, EngineObject.Copy(asset)) : null);
        model = pool?.PopItem();
        if (model is null)
        {
            LogHelper.LogWarning("Create ", name, " soldier Pools failure");
            return;
        }
        model.Transform.SetParent(root.Transform, false);
        model.Layer = root.Layer;
        model.SetActive(true);
        controller = new(model.Get<MultidireData>());
        controller.Init();
        controller.SetColor(plain);
        controller.SetSortingLayerName("Normal");
        Update(1);
        // Whoever has not moved yet looks at the enemy.
        controller.Play(Vector3.Zero, new Vector3(side == ScreenSide.Left_Blue ? 1 : -1, 0, 0));
        controller.Play(ActorController.CHARACTER_STAND);
    }

    public Vector3 ShowPosition => root.Transform.Position;
    public float ShowScale => root.Transform.LocalScale.X;
    public bool Fallen => fallen;
    public bool Fighting => !fallen && (State)Library.NativeGetActorState(handle) is State.Attack or State.MoveAttack;

    /// <param name="share">How much of the way to its place it goes now.</param>
    public void Update(float share)
    {
        if (fallen) return;
        place = NativeToolsEx.GetActorPos(handle, place);
        shown = BattleUtils.TransformShowPos(place, coefficient);
        root.Transform.Position = Vector3.Lerp(root.Transform.Position, shown, share);
        root.Transform.LocalScale = Vector3.Lerp(root.Transform.LocalScale, new Vector3(BattleUtils.TransformShowScale(place)), share);
        if (controller is null) return;
        var velocity = NativeToolsEx.GetActorVelocity(handle);
        if (velocity != default) controller.Play(Vector3.Zero, new Vector3(velocity.X * coefficient, velocity.Z, 0));
        switch ((State)Library.NativeGetActorState(handle))
        {
            case State.Idle or State.Dizzy: controller.Play(ActorController.CHARACTER_STAND); break;
            case State.Move: controller.Play(ActorController.CHARACTER_RUN); break;
            case State.Attack:
                controller.Play(Library.NativeGetActorAttackType(handle) == RemoteAttack ? ActorController.CHARACTER_REMOTE_ATTACK : ActorController.CHARACTER_ATTACK);
                break;
            case State.MoveAttack: controller.Play(ActorController.CHARACTER_MOVE_ATTACK); break;
        }
    }

    /// <summary>It turns to whom it fights.</summary>
    public void UpdateTarget(Battle battle)
    {
        if (fallen || Time.Now - turned < TargetSeconds || battle.GetActor(Library.NativeGetActorTarget(handle)) is not { } target) return;
        turned = Time.Now;
        controller?.Play(shown, target.shown);
    }

    public void SetSpeed(float speed) => controller?.SetSpeed(speed);

    public void Dead()
    {
        if (fallen) return;
        fallen = true;
        controller?.Play(ActorController.CHARACTER_DEATH);
        controller?.SetColor(inTheDust);
        controller?.SetSortingLayerName("Low");
    }

    public void Reviev()
    {
        fallen = false;
        controller?.SetColor(plain);
        controller?.SetSortingLayerName("Normal");
        controller?.Play(ActorController.CHARACTER_STAND);
    }

    public void Win()
    {
        if (!fallen) controller?.Play(ActorController.CHARACTER_CHEER);
    }

    public void Fail(int soldiers)
    {
        if (soldiers < 1) Dead();
        else if (!fallen) controller?.Play(ActorController.CHARACTER_STAND);
    }

    public void Destroy()
    {
        controller?.SetSpeed(1);
        controller?.Destroy();
        pool?.PushItem(model);
        EngineObject.Destroy(root);
    }
}
