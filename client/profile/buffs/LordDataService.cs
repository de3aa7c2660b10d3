namespace Ordovan.GameLogic.Service;

/// <summary>A buff in the profile's list.</summary>
/// <param name="showTitle">Whether this is the first buff of its group, which shows the group's title.</param>
public sealed record LordBuffInfo(BufferInfo bufferInfo, bool showTitle);

/// <summary>A player's buffs, grouped as the profile lists them. The service runs while the profile is open.</summary>
public sealed partial class LordDataService : BaseService
{
    /// <summary>The order in which the groups are listed.</summary>
    static readonly PlayerInfoHelper.BuffType[] groups =
    [
        PlayerInfoHelper.BuffType.Assist,
        PlayerInfoHelper.BuffType.Fight,
        PlayerInfoHelper.BuffType.Economy,
    ];

    string mPlayerID = "";

    /// <summary>
    /// The ids of the player's buffs. Once the server has answered, this is the list of the <see cref="BuffObject"/>,
    /// which refills it after each change.
    /// </summary>
    List<string> mPlayerBuffStringList = [];

    public List<LordBuffInfo> AllBuffList { get; } = [];

    /// <summary>Starts to collect the buffs of a player, whose id is the first argument.</summary>
    protected override void OnStart(VarStore? varStore)
    {
        mPlayerID = varStore?.Get<string>() ?? "";
        Listen(API.Buff.Changed, target =>
        {
            if (target == mPlayerID)
                UpdateBuffList();
        });
        Request(RequeryRoleBuff);
    }

    protected override void OnStop()
    {
        AllBuffList.Clear();
        mPlayerBuffStringList = [];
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
        AllBuffList.Clear();
        var buffs = mPlayerBuffStringList.ConvertAll(API.Buff.GetBufferInfo);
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
