namespace Ordovan.Core.Interface;

/// <summary>Base class of the systems behind the helpers. Defines their life cycle and their update priority.</summary>
public class ISystem
{
    int miPriorValue = SystemPrior.PRIOR_NORMAL;

    public virtual void OnSystemCreate() { }

    public virtual void OnSystemLoad() { }

    public virtual void OnSystemUpdate() { }

    public virtual void OnSystemUnload() { }

    public virtual void OnSystemDestroy() { }

    /// <summary>Sets the update priority. Systems with a higher value are updated first.</summary>
    public void SetPrior(int iPriorValue) => miPriorValue = iPriorValue;

    public int GetPriorValue() => miPriorValue;

    // ---------- not in use

    public virtual void OnSystemLateUpdate() { }

    public virtual int OnSystemMessage(int iMSGID, VarStore varStore) => 0;
}

/// <summary>Implemented by helpers that need an update every frame.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>
/// Implemented by helpers that need an update after all others in the frame. Ignored if they also implement <see
/// cref="IUpdate"/>.
/// </summary>
public interface ILateUpdate
{
    int Prior { get; }
    void LateUpdate();
}
