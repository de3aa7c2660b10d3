/*
 * Passes calls on to the socket, its sender and receiver, and the client's copy of the world,
 * which the accessors in the class's other part look up anew on each call. Those are null until
 * the net system has loaded, so a call before that does nothing or returns a fallback: false, an
 * empty string, 0, -1 or null. The movement requests all go through Move, which flattens their
 * arguments into one list of floats.
 */
namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public sealed partial class NetHelper
{
    public void InitUserSock() => GameSock?.InitUserSock();

    public void PauseNet() => GameSock?.OnPause();

    public void ResumeNet() => GameSock?.OnResume();

    /// <summary>
    /// The flag is kept in the net system, so it can be set before there is a socket.
    /// OnSystemUpdate reads it each frame, and the first beat goes out after a full interval of at
    /// least 5, not at once.
    /// </summary>
    public void SetHeartBeat(bool bSendBeat) => mNetSystem.mbSendBeat = bSendBeat;

    public string GetLocalAddress() => GameSock?.GetLocalAddress() ?? "";

    public bool SendTracert(int type) => GameSender?.SendTracert(type) ?? false;

    /// <summary>Not in use: see <see cref="GameUdp"/>.</summary>
    public bool OpenUdp(string strUid, string strLocalIP, int iUdpPort, string strServerIP) =>
        GameSock?.UdpOpen(strUid, strLocalIP, iUdpPort, strServerIP) ?? false;

    public void CloseUdp() => GameSock?.UdpClose();

    public bool LoginByShield(string account, string password, string login_string, string device_uid) =>
        GameSender?.LoginByShield(account, password, login_string, device_uid) ?? false;

    public bool LoginVerify(string account, string password, string verify, string device_uid) =>
        GameSender?.LoginVerify(account, password, verify, device_uid) ?? false;

    public bool GetVerify() => GameSender?.GetVerify() ?? false;

    public bool ReviveRole(string role_name) => GameSender?.ReviveRole(role_name) ?? false;

    public bool DeleteRole(string role_name) => GameSender?.DeleteRole(role_name) ?? false;

    /// <summary>
    /// The argument is a position in the received role list, from 0 to GetRoleCount() - 1. Any
    /// other position gives -1.
    /// </summary>
    public int GetRoleIndex(int index) => Role(index)?.RoleIndex ?? -1;

    public string GetRolePara(int index) => Role(index)?.Para ?? "";

    /// <summary>
    /// The fallback -1 has every bit set, so compare with it before testing single bits.
    /// </summary>
    public int GetRoleSysFlags(int index) => Role(index)?.SysFlags ?? -1;

    public int GetRoleDeleted(int index) => Role(index)?.Deleted ?? -1;

    public string GetServerInfo(int index) => Role(index)?.Serverinfo ?? "";

    public GameScene? GetCurrentScene() => GameClient?.GetCurrentScene();

    public GameSceneObj? GetSceneObj(UniqueID ident) => GameClient?.GetSceneObj(ident);

    public int GetViewCount() => GameClient?.GetViewCount() ?? 0;

    public bool RequstMove(int iMode, float fsrcX, float fsrcY, float fsrcZ, float fReqX, float fReqZ) =>
        Move(iMode, fsrcX, fsrcY, fsrcZ, fReqX, fReqZ);

    public bool RequstMove(int iMode, float fsrcX, float fsrcY, float fsrcZ, float fReqX, float fReqZ, float orient) =>
        Move(iMode, fsrcX, fsrcY, fsrcZ, fReqX, fReqZ, orient);

    /// <summary>
    /// A stop is mode 0 with four values: RequstStop(1, 2, 3, 90) sends 1, 2, 3, 90.
    /// </summary>
    public bool RequstStop(float fsrcX, float fsrcY, float fsrcZ, float orient) => Move(0, fsrcX, fsrcY, fsrcZ, orient);

    /// <summary>
    /// This yields six floats, like RequstMove with orient, but the last is a speed. Only iMode can
    /// tell the two apart.
    /// </summary>
    public bool RequestJumpTo(
        int iMode,
        float fsrcX,
        float fsrcY,
        float fsrcZ,
        float fReqX,
        float fReqZ,
        float move_speed
    ) => Move(iMode, fsrcX, fsrcY, fsrcZ, fReqX, fReqZ, move_speed);

    public bool RequestJump(
        int iMode,
        float fsrcX,
        float fsrcY,
        float fsrcZ,
        float fReqX,
        float fReqZ,
        float move_speed,
        float jump_speed,
        float gravity
    ) => Move(iMode, fsrcX, fsrcY, fsrcZ, fReqX, fReqZ, move_speed, jump_speed, gravity);

    /// <summary>
    /// RequestJump also passes eight values, but here the fifth is fReqY instead of fReqZ, so the
    /// order must match the mode.
    /// </summary>
    public bool RequestFly(
        int iMode,
        float fsrcX,
        float fsrcY,
        float fsrcZ,
        float fReqX,
        float fReqY,
        float fReqZ,
        float fSpeed,
        float fOrient
    ) => Move(iMode, fsrcX, fsrcY, fsrcZ, fReqX, fReqY, fReqZ, fSpeed, fOrient);

    public bool GetWorldInfo(int type) => GameSender?.GetWorldInfo(type) ?? false;

    public bool GetWorldInfo2(int type, string info) => GameSender?.GetWorldInfo(type, info) ?? false;

    bool Move(int mode, params ReadOnlySpan<float> values) => GameSender?.RequestMove(mode, values) ?? false;

    public bool Select(UniqueID ident, int iFuncId) => GameSender?.Select(ident, iFuncId) ?? false;

    public bool Speech(string strInfo) => GameSender?.Speech(strInfo) ?? false;
}
