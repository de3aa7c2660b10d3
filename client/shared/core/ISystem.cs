using Ordovan.Core.Helpers;

namespace Ordovan.Core.Interface;

/// <summary>Base of the systems behind the helpers: life cycle, and the priority that orders their frame work.</summary>
public class ISystem
{
    int miPriorValue = SystemPrior.PRIOR_NORMAL;

    public virtual void OnSystemCreate() { }
    public virtual void OnSystemLoad() { }
    public virtual void OnSystemUpdate() { }
    public virtual void OnSystemLateUpdate() { }
    public virtual void OnSystemUnload() { }
    public virtual void OnSystemDestroy() { }
    public virtual int OnSystemMessage(int iMSGID, VarStore varStore) => 0;

    public void SetPrior(int iPriorValue) => miPriorValue = iPriorValue;
    public int GetPriorValue() => miPriorValue;
}

/// <summary>Helpers with it are ticked every frame.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>Helpers with it, but without a frame tick, are ticked after all frame work.</summary>
public interface ILateUpdate
{
    int Prior { get; }
    void LateUpdate();
}
