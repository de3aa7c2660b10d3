namespace Ordovan.GameLogic.Service;

/// <summary>The things that the server has marked as new. A mark is removed when the player has looked at it.</summary>
public sealed class RedPointDataService : BaseService
{
    /// <summary>Raised by this service when a mark is added or removed.</summary>
    public const int RedDispatcherE = 123456;

    public RedPointRecord mRedPointRecord { get; } = new();

    protected override void OnStart(VarStore? varStore) => Keep(mRedPointRecord, () => Raise(RedDispatcherE));

    public static bool IsNew(RedNoteType mark) =>
        API.DataService.Running<RedPointDataService>()?.mRedPointRecord.GetRedFlag((int)mark) == true;

    /// <summary>
    /// Tells the server that the player has seen something that was marked as new. The server then removes the mark.
    /// </summary>
    public static void MarkSeen(RedNoteType mark) =>
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_ASK_DEL_REDNOTE, mark);
}
