using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>What soldiers look like somewhere. Each kind answers to those calls that make sense for it.</summary>
public abstract class ArmyObject
{
    public virtual void Play(string animation) { }
    public virtual void Play(string animation, Direction direction) { }
    public virtual void Play(Vector3 from, Vector3 to) { }
    public virtual void Play(Vector3 from, Vector3 to, string animation) { }
    public virtual void Play(Direction direction) { }
}
