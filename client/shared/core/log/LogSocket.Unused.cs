/*
 * Clears the saved settings, which switches remote logging off from the next Init, or closes the
 * current socket at once.
 */
using System.Net.Sockets;

namespace Ordovan.Lanuch.Utils;

// Members that the game doesn't call yet.
public static partial class LogSocket
{
    public static void ClearPrefs()
    {
        if (!m_isExecute)
            return;
        SetAddressPort("", 0);
        SetRemoteLogStatus(0);
    }

    public static bool isExecute => m_isExecute;

    public static void Close()
    {
        if (!m_isExecute || clientSocket is null)
            return;
        // After a failed Connect the socket exists but is unconnected, and Shutdown would throw.
        if (clientSocket.Connected)
            clientSocket.Shutdown(SocketShutdown.Both);
        clientSocket.Close();
    }
}
