namespace Ordovan.GameLogic.Service;

/// <summary>A buff in the profile's list.</summary>
/// <param name="showTitle">Whether this is the first buff of its group, which shows the group's title.</param>
public sealed record LordBuffInfo(BufferInfo bufferInfo, bool showTitle);

/// <summary>A player's buffs, grouped as the profile lists them. The service runs while the profile is open.</summary>
public sealed class LordDataService : BaseService
{
    /// <summary>The order in which the groups are listed.</summary>
    static readonly PlayerInfoHelper.BuffType[] groups =
    [
        PlayerInfoHelper.BuffType.Assist,
        PlayerInfoHelper.BuffType.Fight,
        PlayerInfoHelper.BuffType.Economy,
    ];

    BufferSerializer? mBuffSerializer;
    string mPlayerID = "";
    List<string> mPlayerBuffStringList = [];

    public List<LordBuffInfo> AllBuffList { get; } = [];

    /// <summary>Starts to collect the buffs of a player, whose id is the first argument.</summary>
    protected override void OnStart(VarStore? varStore)
    {
        mPlayerID = varStore?.Get<string>() ?? "";
        API.Serial.GetSerializerAsync<BufferSerializer>(OnConfigLoadHanlder);
        Receive<BuffList>(S2C_BUFF_SUBMSG.ON_UPDATE_BUFF, OnBuffMessage);
    }

    protected override void OnStop()
    {
        AllBuffList.Clear();
        mPlayerBuffStringList = [];
    }

    protected override void OnDestroy() => mBuffSerializer = null;

    void OnConfigLoadHanlder(string name, object? table, VarStore? args)
    {
        if (Status != ServiceBaseManager.Running || mPlayerID.Length == 0)
            return;
        mBuffSerializer = table as BufferSerializer;
        Request(RequeryRoleBuff);
    }

    /// <summary>
    /// Updates the list when a buff begins or ends. Waits a frame, until the list of ids has been refilled.
    /// </summary>
    void OnBuffMessage(BuffList update)
    {
        if (update.Target == mPlayerID)
            API.NextFrame.Add(1, _ =>
            {
                if (Status == ServiceBaseManager.Running)
                    UpdateBuffList();
            });
    }

    /// <summary>Asks the server for the player's buffs again.</summary>
    public void RequeryRoleBuff() => API.Buff.QueryRoleBuff(mPlayerID, QUERYTYPE.BUFF, RoleBuffInfoCallBack);

    public void RoleBuffInfoCallBack(string strUID, BuffObject obj)
    {
        if (Status != ServiceBaseManager.Running)
            return;
        mPlayerBuffStringList = obj.mBuffList;
        UpdateBuffList();
    }

    public void UpdateBuffList()
    {
        if (mBuffSerializer is null)
            return;
        AllBuffList.Clear();
        var buffs = mPlayerBuffStringList.ConvertAll(mBuffSerializer.GetBufferInfo);
        foreach (var group in groups)
        {
            var isFirst = true;
            foreach (var buff in buffs)
            {
                if (buff?.BuffType != (int)group)
                    continue;
                AllBuffList.Add(new(buff, showTitle: isFirst));
                isFirst = false;
            }
        }
        API.UIService.Running<LordPanelService>()?.ShowBuff();
    }
}
