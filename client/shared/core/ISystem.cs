namespace Ordovan.Core.Interface;

/// <summary>Base class of the systems behind the helpers. Defines their life cycle and their update priority.</summary>
public class ISystem
{
    int miPriorValue = SystemPrior.PRIOR_NORMAL;

    /// <summary>Called once, when the system's helper is created.</summary>
    public virtual void OnSystemCreate() { }

    /// <summary>Called when the game starts, after all helpers have been created.</summary>
    public virtual void OnSystemLoad() { }

    /// <summary>Called in each frame.</summary>
    public virtual void OnSystemUpdate() { }

    /// <summary>Called when the game restarts, before any system is destroyed.</summary>
    public virtual void OnSystemUnload() { }

    /// <summary>Called when the game restarts, after all systems have been unloaded.</summary>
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
