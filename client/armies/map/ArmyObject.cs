using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>The base class of displayed armies. Each subclass overrides only the animations that it supports.</summary>
public abstract class ArmyObject
{
    public virtual void Play(string animation) { }

    public virtual void Play(string animation, Direction direction) { }

    public virtual void Play(Vector3 from, Vector3 to) { }

    public virtual void Play(Vector3 from, Vector3 to, string animation) { }

    public virtual void Play(Direction direction) { }
}
