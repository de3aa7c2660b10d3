namespace Ordovan.GameLogic.Scene.Fight;

// The link between the battle library and the battle on the screen, to which it passes the library's messages on.
public static partial class NativeToolsEx
{
    /// <param name="sender">The team or the figure that the message is about.</param>
    public delegate void ReciveNativeMessageParamsHandler(long sender, string parameters);
    public delegate void ReciveNativeTwoActorsParamsHandler(long source, long target, string parameters);

    /// <summary>The severity of a log message from the battle library.</summary>
    enum MessageLevel
    {
        INFOMATION,
        WARNING,
        ERROR,
    }

    static readonly Dictionary<int, ReciveNativeMessageParamsHandler> NativeTeamNotiveFuncs = [];
    static readonly Dictionary<int, ReciveNativeMessageParamsHandler> NativeActorNotiveFuncs = [];
    static readonly Dictionary<int, ReciveNativeTwoActorsParamsHandler> NativeTwoActorsNotiveFuncs = [];
    static BattleLogUtils? log;

    /// <summary>
    /// Connects to the battle library for a new battle. This removes all message handlers, so register them after this
    /// call.
    /// </summary>
    public static void InitNative()
    {
        ForgetHandlers();
        SetBattleLogPath(Host.UserFolder);
        Library.NativeRegisterPrintCallbackFunc(OnNativeRequestPrintMessage);
        Library.NativeRegisterNativeMessageActorFunc(
            static (id, actor, parameters) =>
                NativeActorNotiveFuncs.GetValueOrDefault(id)?.Invoke(actor, parameters ?? "")
        );
        Library.NativeRegisterNativeMessageActorFunc2(
            static (id, source, target, parameters) =>
                NativeTwoActorsNotiveFuncs.GetValueOrDefault(id)?.Invoke(source, target, parameters ?? "")
        );
        Library.NativeRegisterNativeMessageTeamFunc(
            static (id, team, parameters) => NativeTeamNotiveFuncs.GetValueOrDefault(id)?.Invoke(team, parameters ?? "")
        );
    }

    /// <summary>Disconnects from the battle library, and closes the battle's log.</summary>
    public static void UnInitNative()
    {
        Library.NativeUnRegisterPrintCallbackFunc();
        Library.NativeUnRegisterNativeMessageActorFunc();
        Library.NativeUnRegisterNativeMessageActorFunc2();
        Library.NativeUnRegisterNativeMessageTeamFunc();
        ForgetHandlers();
        log?.Clear();
        log = null;
    }

    static void ForgetHandlers()
    {
        NativeTeamNotiveFuncs.Clear();
        NativeActorNotiveFuncs.Clear();
        NativeTwoActorsNotiveFuncs.Clear();
    }

    public static void RegisterNativeTeamCallBack(int messageId, ReciveNativeMessageParamsHandler func) =>
        NativeTeamNotiveFuncs.Add(messageId, func);

    public static void RegisterNativeActorCallBack(int messageId, ReciveNativeMessageParamsHandler func) =>
        NativeActorNotiveFuncs.Add(messageId, func);

    public static void RegisterNativeTwoActorsCallBack(int messageId, ReciveNativeTwoActorsParamsHandler func) =>
        NativeTwoActorsNotiveFuncs.Add(messageId, func);

    /// <summary>
    /// Sets whether the battle library also writes its messages about teams and figures to the battle's log.
    /// </summary>
    public static void SetBattleLogEnable(bool enable) => Library.NativeSetBattleLogEnable(enable);

    /// <summary>
    /// Sets the folder for the battle library's own files. If that fails, battles still work without them.
    /// </summary>
    static void SetBattleLogPath(string logpath)
    {
        try
        {
            Library.NativeSetBattleLogPath(logpath);
        }
        catch (Exception e) when (e is TypeLoadException or IOException or UnauthorizedAccessException)
        {
            LogHelper.LogWarning("NativeToolsEx::SetBattleLogPath Exception = ", e.Message, " logpath = ", logpath);
        }
    }

    /// <summary>
    /// Writes errors and warnings of the battle library to the game's log, and everything else to the battle's log.
    /// </summary>
    static void OnNativeRequestPrintMessage(int msgLevel, string msg)
    {
        switch ((MessageLevel)msgLevel)
        {
            case MessageLevel.ERROR:
                LogHelper.LogError(msg);
                break;
            case MessageLevel.WARNING:
                LogHelper.LogWarning(msg);
                break;
            default:
                (log ??= new()).Log(msg);
                break;
        }
    }
}
