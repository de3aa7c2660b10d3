namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the buffs on the player or on one of their cities. It opens when the server has answered.
/// </summary>
public sealed partial class PlayerBuffPanelService : BaseService
{
    /// <summary>The city or player whose buffs are shown. A city is given by its tile and its kind.</summary>
    public sealed record Arguments(PlayerInfoHelper.InfoType Type, int X = 0, int Y = 0, PlaceKind CityKind = default);

    Arguments arguments = new(PlayerInfoHelper.InfoType.Role);
    PlayerBuffPanel? mPlayerBuffPanel;

    /// <summary>The buffs in the list, or null before the first answer.</summary>
    BuffObject? shownBuffs;

    bool IsAboutCity => arguments.Type == PlayerInfoHelper.InfoType.City;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore) || varStore?.Get<Arguments>() is not { } chosen)
            return false;
        arguments = chosen;
        Listen(API.Buff.Changed, OnBuffsChanged);
        if (IsAboutCity)
        {
            Listen(EventDefine.CityRecord_Change, OnCityChange);
            Listen(EventDefine.ExtraCityRecord_Change, OnCityChange);
        }
        Request(AskForBuffs);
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

    void AskForBuffs()
    {
        if (!IsAboutCity)
            API.Buff.QueryRoleBuff(API.Role.UniqueId, QUERYTYPE.BUFF, ShowBuffs);
        else if (FindCity() is { Length: > 0 } city)
            API.Buff.QueryCityBuff(city, QUERYTYPE.BUFF, ShowBuffs);
        else
            // The player has lost the city, so there is nothing to show.
            API.UIService.Close(this);
    }

    /// <summary>Returns the id of the city, or null or an empty text if the player no longer has it.</summary>
    string? FindCity() =>
        arguments.CityKind switch
        {
            PlaceKind.OwnMainCity => API.Role.MainCityUID,
            PlaceKind.OwnBranchCity or PlaceKind.OwnOutpost => API
                .DataService.Running<CityInfoService>()
                ?.FindAt(arguments.X, arguments.Y)
                ?.Uid,
            _ => null,
        };

    /// <summary>
    /// Reloads the buffs after the player has lost a city. If it is the one whose buffs are shown, this closes the
    /// window.
    /// </summary>
    void OnCityChange(ObjectEvent e)
    {
        if (shownBuffs is not null && e.data!.Get<RecordMode>() == RecordMode.REMOVE)
            AskForBuffs();
    }

    /// <param name="target">The id of the player or city whose buffs have changed.</param>
    void OnBuffsChanged(string target)
    {
        if (target == shownBuffs?.UID)
            ShowBuffs(target, shownBuffs);
        // The player's own buffs also apply to their cities.
        else if (shownBuffs is not null && IsAboutCity && target == API.Role.UniqueId)
            AskForBuffs();
    }

    void ShowBuffs(string uid, BuffObject buffs)
    {
        // The player may have closed the window before the answer arrived.
        if (Status != ServiceBaseManager.Running || Tables.Get<BufferSerializer>() is not { } table)
            return;
        shownBuffs = buffs;
        var isOpen = mPlayerBuffPanel is not null;
        mPlayerBuffPanel ??= Helper.GUI.ShowPanel<PlayerBuffPanel>();
        mPlayerBuffPanel?.InitListData(buffs.mBuffList, table);
        if (isOpen || mPlayerBuffPanel is null)
            return;
        mPlayerBuffPanel.On(DispatchEventDefine.PANELEVENT_SHOW, OnShowPanel);
        mPlayerBuffPanel.On(DispatchEventDefine.UIEVENT_CLOSE, () => API.UIService.Close(this));
    }

    void OnShowPanel() => mPlayerBuffPanel?.ShowTitleInfo(IsAboutCity ? "UICityState" : "playerBuffState");
}
