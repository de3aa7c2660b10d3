namespace Ordovan.GameLogic.Service;

/// <summary>The things that the server has marked as new. A mark is removed when the player has looked at it.</summary>
public sealed class RedPointDataService : BaseService
{
    /// <summary>The things that the server can mark as new. The numbers are those of the server.</summary>
    public enum RedNoteType
    {
        RNT_NONE = -1,
        RNT_SUPER_WELFARE = 0,
        RNT_FIRST_PAY = 1,
        RNT_INVEST_WELFARE = 2,
        RNT_GROWING_FUND = 3,
        RNT_WEEK_WELFARE = 4,
        RNT_MONTH_WELFARE = 5,
        RNT_CONQUER_SHOP = 6,
        RNT_EXCHANEG_SHOP = 7,
        RNT_STYLE = 8,
        RNT_RUNIS = 9,
        RNT_MAX = 10,
    }

    /// <summary>Raised by this service when a mark is added or removed.</summary>
    public const int RedDispatcherE = 123456;

    public RedPointRecord mRedPointRecord { get; } = new();

    protected override void OnStart(VarStore? varStore) => Keep(mRedPointRecord, () => Raise(RedDispatcherE));

    public static bool IsNew(RedNoteType mark) =>
        API.DataService.Running<RedPointDataService>()?.mRedPointRecord.GetRedFlag((int)mark) == true;

    /// <summary>
    /// Tells the server that the player has seen something that was marked as new. The server then removes the mark.
    /// </summary>
    public static void MarkSeen(RedNoteType mark)
    {
        if (IsNew(mark))
            Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_ASK_DEL_REDNOTE, (int)mark);
    }
}
