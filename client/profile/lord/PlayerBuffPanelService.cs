/*
 * Shows a buff list for a role or a city and keeps it current while the service runs. Start reads
 * the arguments, subscribes to changes and loads the buff table; OnConfigLoadHanlder then sends
 * the first query, and BuffInfoCallBack shows or refills the window with the answer. Later server
 * messages and city record removals lead back to BuffInfoCallBack, directly or through
 * QueryCityInfo. Callbacks can arrive after Stop, so they check the status or the shown object
 * first.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>
/// The list of buffs on the player or on one of their cities. The window opens when the server has answered.
/// </summary>
public sealed class PlayerBuffPanelService : BaseService
{
    PlayerInfoHelper.InfoType mInfoType;
    /// <summary>
    /// The tile and mCurrentShowType are set and read only for a city.
    /// </summary>
    int mDataX;
    int mDataY;
    RedeployPanel.ShowButtonType mCurrentShowType;
    BufferSerializer? tempSerializer;
    PlayerBuffPanel? mPlayerBuffPanel;
    /// <summary>
    /// The object from the latest answer. It is null before the first answer and after Stop, and
    /// the change handlers then do nothing.
    /// </summary>
    BuffObject? shown;

    /// <summary>Reads whose buffs to show. For a city, its tile and kind follow.</summary>
    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore) || varStore is null || varStore.GetCount() == 0)
            return false;
        mInfoType = (PlayerInfoHelper.InfoType)varStore.GetInt(0);
        if (mInfoType == PlayerInfoHelper.InfoType.City)
        {
            mDataX = varStore.GetInt(1);
            mDataY = varStore.GetInt(2);
            mCurrentShowType = (RedeployPanel.ShowButtonType)varStore.GetInt(3);
        }
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER, OnBuffMessage);
        if (mInfoType == PlayerInfoHelper.InfoType.City)
            foreach (var change in (EventDefine[])[EventDefine.CityRecord_Change, EventDefine.ExtraCityRecord_Change])
                Listen(change, e =>
                {
                    // QueryCityInfo looks the UID up again, so a removal that leaves the tile
                    // without one closes the window.
                    if (shown is not null && (RecordMode)e.data!.GetInt(0) == RecordMode.REMOVE)
                        QueryCityInfo();
                });
        API.Serial.GetSerializerAsync<BufferSerializer>(OnConfigLoadHanlder);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
            return false;
        mPlayerBuffPanel?.RemoveEventListeners();
        // BuffInfoCallBack takes null to mean that the window must be shown and its listeners
        // attached, so a kept reference would leave a restarted service without them.
        mPlayerBuffPanel = null;
        shown = null;
        Helper.GUI.HidePanel<PlayerBuffPanel>();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy())
            return false;
        Helper.GUI.DestroyPanel<PlayerBuffPanel>();
        return true;
    }

    void OnConfigLoadHanlder(string name, object? table, VarStore? args)
    {
        if (table is null || Status != ServiceBaseManager.Running)
            return;
        tempSerializer = table as BufferSerializer;
        if (tempSerializer is null)
            LogHelper.LogError("OnConfigLoadHanlder error!!!");
        else if (mInfoType == PlayerInfoHelper.InfoType.City)
            Request(QueryCityInfo);
        else if (mInfoType == PlayerInfoHelper.InfoType.Role)
            Request(() => API.Buff.QueryRoleBuff(API.Role.UniqueId, QUERYTYPE.BUFF, BuffInfoCallBack));
        else
            LogHelper.LogError("OnConfigLoadHanlder PlayerInfoHelper.InfoType is error!!!");
    }

    void QueryCityInfo()
    {
        var cities = API.DataService.Get<CityInfoService>();
        // An empty UID means that there is no city to query. For example, a SubCity_Mine tile
        // whose lookup returns null gives "", as does any kind not listed here, and the window
        // closes.
        var uid = mCurrentShowType switch
        {
            RedeployPanel.ShowButtonType.MainCity_Mine => API.Role.MainCityUID,
            RedeployPanel.ShowButtonType.SubCity_Mine => cities?.GetCityUidByPos(mDataX, mDataY) ?? "",
            RedeployPanel.ShowButtonType.FuShuCity_Mine => cities?.GetExtraCityUidByPos(mDataX, mDataY) ?? "",
            _ => "",
        };
        if (uid.Length > 0)
            API.Buff.QueryCityBuff(uid, QUERYTYPE.BUFF, BuffInfoCallBack);
        // The player has lost the city, so there is nothing to show.
        else
            API.UIService.Close(this);
    }

    /// <summary>
    /// Updates the list when a buff begins or ends. Waits a frame, until the list of ids has been refilled.
    /// </summary>
    void OnBuffMessage(VarStore args)
    {
        if ((S2C_BUFF_SUBMSG)args.GetInt(2) != S2C_BUFF_SUBMSG.ON_UPDATE_BUFF || shown is null)
            return;
        // The var pattern always matches and only names the UID, so the comparison alone decides,
        // and the branch below can use the name too.
        if (args.GetString(3) is var uid && uid == shown.UID)
            API.NextFrame.Add(1, _ =>
            {
                // Within that frame the window may have closed or moved to another object. If not,
                // the same object is read again without a new query.
                if (shown?.UID == uid)
                    BuffInfoCallBack(uid, shown);
            });
        // The player's own buffs also apply to their cities.
        else if (mInfoType == PlayerInfoHelper.InfoType.City && uid == API.Role.UniqueId)
            QueryCityInfo();
    }

    void BuffInfoCallBack(string uid, BuffObject obj)
    {
        // The player may have closed the window before the answer arrived.
        if (Status != ServiceBaseManager.Running || tempSerializer is null)
            return;
        shown = obj;
        // Read before the panel is assigned, so that repeated answers refill the list but attach
        // the listeners only once.
        var open = mPlayerBuffPanel is not null;
        mPlayerBuffPanel ??= Helper.GUI.ShowPanel<PlayerBuffPanel>();
        mPlayerBuffPanel?.InitListData(obj.mBuffList, tempSerializer);
        if (open || mPlayerBuffPanel is null)
            return;
        mPlayerBuffPanel.On(DispatchEventDefine.PANELEVENT_SHOW, OnShowPanel);
        mPlayerBuffPanel.On(DispatchEventDefine.UIEVENT_CLOSE, () => API.UIService.Close(this));
    }

    void OnShowPanel() =>
        mPlayerBuffPanel?.ShowTitleInfo(
            mInfoType == PlayerInfoHelper.InfoType.City ? "UICityState" : "playerBuffState"
        );
}
