namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the buffs on the player or on one of their cities. It opens when the server has answered.
/// </summary>
public sealed class PlayerBuffPanelService : BaseService
{
    /// <summary>The city or player whose buffs are shown. A city is given by its tile and its kind.</summary>
    public sealed record Arguments(
        PlayerInfoHelper.InfoType Type,
        int X = 0,
        int Y = 0,
        RedeployPanel.ShowButtonType CityKind = default
    );

    PlayerInfoHelper.InfoType mInfoType;

    // The tile and the kind of the city.
    int mDataX;
    int mDataY;
    RedeployPanel.ShowButtonType mCurrentShowType;

    BufferSerializer? tempSerializer;
    PlayerBuffPanel? mPlayerBuffPanel;

    /// <summary>The buffs in the list, or null before the first answer.</summary>
    BuffObject? shownBuffs;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore) || varStore?.Get<Arguments>() is not { } arguments)
            return false;
        mInfoType = arguments.Type;
        mDataX = arguments.X;
        mDataY = arguments.Y;
        mCurrentShowType = arguments.CityKind;
        Receive<BuffList>(S2C_BUFF_SUBMSG.ON_UPDATE_BUFF, OnBuffMessage);
        if (mInfoType == PlayerInfoHelper.InfoType.City)
        {
            Listen(EventDefine.CityRecord_Change, OnCityChange);
            Listen(EventDefine.ExtraCityRecord_Change, OnCityChange);
        }
        API.Serial.GetSerializerAsync<BufferSerializer>(OnConfigLoadHanlder);
        return true;
    }

    protected override void OnStop()
    {
        mPlayerBuffPanel?.RemoveEventListeners();
        mPlayerBuffPanel = null;
        shownBuffs = null;
        Helper.GUI.HidePanel<PlayerBuffPanel>();
    }

    protected override void OnDestroy() => Helper.GUI.DestroyPanel<PlayerBuffPanel>();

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

    /// <summary>
    /// Reloads the buffs after the player has lost a city. If it is the one whose buffs are shown, this closes the
    /// window.
    /// </summary>
    void OnCityChange(ObjectEvent e)
    {
        if (shownBuffs is not null && e.data!.Get<RecordMode>() == RecordMode.REMOVE)
            QueryCityInfo();
    }

    void QueryCityInfo()
    {
        var uid = mCurrentShowType switch
        {
            RedeployPanel.ShowButtonType.MainCity_Mine => API.Role.MainCityUID,
            RedeployPanel.ShowButtonType.SubCity_Mine or RedeployPanel.ShowButtonType.FuShuCity_Mine =>
                API.DataService.Running<CityInfoService>()?.FindAt(mDataX, mDataY)?.Uid ?? "",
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
    void OnBuffMessage(BuffList update)
    {
        if (shownBuffs is null)
            return;
        var target = update.Target;
        if (target == shownBuffs.UID)
            API.NextFrame.Add(1, _ =>
            {
                if (shownBuffs?.UID == target)
                    BuffInfoCallBack(target, shownBuffs);
            });
        // The player's own buffs also apply to their cities.
        else if (mInfoType == PlayerInfoHelper.InfoType.City && target == API.Role.UniqueId)
            QueryCityInfo();
    }

    void BuffInfoCallBack(string uid, BuffObject obj)
    {
        // The player may have closed the window before the answer arrived.
        if (Status != ServiceBaseManager.Running || tempSerializer is null)
            return;
        shownBuffs = obj;
        var isOpen = mPlayerBuffPanel is not null;
        mPlayerBuffPanel ??= Helper.GUI.ShowPanel<PlayerBuffPanel>();
        mPlayerBuffPanel?.InitListData(obj.mBuffList, tempSerializer);
        if (isOpen || mPlayerBuffPanel is null)
            return;
        mPlayerBuffPanel.On(DispatchEventDefine.PANELEVENT_SHOW, OnShowPanel);
        mPlayerBuffPanel.On(DispatchEventDefine.UIEVENT_CLOSE, () => API.UIService.Close(this));
    }

    void OnShowPanel() =>
        mPlayerBuffPanel?.ShowTitleInfo(
            mInfoType == PlayerInfoHelper.InfoType.City ? "UICityState" : "playerBuffState"
        );
}
