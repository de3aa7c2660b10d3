namespace Ordovan.Lanuch.Utils;

// Members that nothing calls yet.
public static partial class LogSocket
{
    public static void ClearPrefs()
    {
        if (!m_isExecute)
            return;
        SetAddressPort("", 0);
        SetRemoteLogStatus(0);
    }
}
