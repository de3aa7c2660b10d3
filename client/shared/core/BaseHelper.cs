namespace Ordovan.Core.Helpers;

/// <summary>Base class of the members of <see cref="Helper"/>. Most of them forward calls to one system.</summary>
public abstract class BaseHelper
{
    protected ISystem? m_handler;

    /// <summary>The update priority. Helpers with a higher value are updated first.</summary>
    public virtual int Prior => m_handler?.GetPriorValue() ?? 0;

    /// <summary>Sets the system to which this helper forwards its calls.</summary>
    public virtual void Init(ISystem handler) => m_handler = handler;

    public virtual void OnSystemDestroy()
    {
        m_handler?.OnSystemDestroy();
        m_handler = null;
    }

    public virtual void OnSystemLoad() => m_handler?.OnSystemLoad();

    public virtual void OnSystemUnload() => m_handler?.OnSystemUnload();
}
