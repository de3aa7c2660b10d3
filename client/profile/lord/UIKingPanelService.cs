using System.Globalization;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the player's holdings, their limits, and what the troops consume in an hour. <see
/// cref="OnArmyConsume"/> opens it.
/// </summary>
public sealed class UIKingPanelService : BaseService
{
    /// <summary>The source of a number: a property, a record, or the objects in view.</summary>
    public enum FromType
    {
        /// <summary>The number is a property of the player.</summary>
        Prop = 0,

        /// <summary>The number comes from a record.</summary>
        Table = 1,

        /// <summary>The number is counted from the objects in a view.</summary>
        View = 2,
    }

    /// <summary>Not in use. The order that asks what the troops consume.</summary>
    public enum CS_SUB_MSG
    {
        /// <summary>Not in use: asks what the player's soldiers consume.</summary>
        CS_SUB_MSG_SOLDIER_CONSUME = 1,
    }

    /// <summary>Not in use. The answer that says what the troops consume.</summary>
    public enum SC_SUB_MSG
    {
        /// <summary>Not in use: says what the player's soldiers consume.</summary>
        SC_SUB_MSG_SOLDIER_CONSUME = 1,
    }

    public delegate string OnCall(DataInfo info);

    /// <summary>A line: the key of its label, where its number comes from, and the function that writes it.</summary>
    public sealed record DataInfo(string UIString, FromType type, string Name, OnCall onCall);

    const string ArmiesView = "2";

    static readonly string[] consumptionKeys =
    [
        "ArmyConsumeCrop",
        "ArmyConsumeWood",
        "ArmyConsumeMetal",
        "ArmyConsumeStone",
    ];

    readonly List<DataInfo> lineInfos = [];
    UIKingPanel? mPanel;
    string strArmyConsume = "";

    protected override void OnCreate()
    {
        lineInfos.Clear();
        Add("MainCityLevel", FromType.Prop, RolePropertyManager.MAINCITYLEVEL, static () => API.Role.MainCityLevel);
        Add("SubCityCount", FromType.Prop, RolePropertyManager.SUBCITYCOUNT, static () => API.Role.SubCityCount);
        Add("PartCityMaxCounts", FromType.Prop, RolePropertyManager.PARTCITYMAXCOUNTS, static () =>
            API.Role.PartCityMaxCount
        );
        Add("PartCityCount", FromType.Table, RecordNameDefine.RECORDNAME_CITYEXTRARECORD, static () =>
            API.DataService.Running<CityInfoService>() is { } cities ? cities.ExtraCityList.Count : 0
        );
        Add("ExtraCityMaxCounts", FromType.Prop, RolePropertyManager.EXTRACITYMAXCOUNTS, static () =>
            API.Role.ExtraCityMaxCount
        );
        Add("GridAmount", FromType.Prop, RolePropertyManager.GRIDAMOUNT, static () => API.Role.GridAmount);
        Add("GridMaxAmount", FromType.Prop, RolePropertyManager.GRIDMAXAMOUNT, static () => API.Role.GridMaxAmount);
        Add("ArmyCount", FromType.View, ArmiesView, static () =>
            API.DataService.Running<ArmyInfoService>() is { } armies ? armies.GetHasGeneralCount() : 0
        );
        Add("CreateArmyMaxCounts", FromType.Prop, RolePropertyManager.CREATEARMYMAXCOUNTS, static () =>
            API.Role.CreateArmyMaxCount
        );

        void Add(string label, FromType type, string name, Func<int> value) =>
            lineInfos.Add(
                new(label, type, name, info =>
                    info.type == type && info.Name == name
                        ? API.Text.GetUIString(info.UIString) + value().ToString(CultureInfo.InvariantCulture)
                        : ""
                )
            );
    }

    protected override void OnStart(VarStore? varStore)
    {
        foreach (var info in lineInfos)
            if (info.type == FromType.Prop)
                Follow(info.Name, Refresh);
        Listen(EventDefine.ExtraCityRecord_Change, _ => Refresh());
        Listen(EventDefine.ArmyInfoDataView_Change, _ => Refresh());
        Listen(EventDefine.ResourceRecord_Change, _ =>
        {
            strArmyConsume = GetConsumption();
            Refresh();
        });
    }

    protected override void OnStop()
    {
        mPanel?.RemoveEventListeners();
        mPanel = null;
        Helper.GUI.HidePanel<UIKingPanel>();
    }

    protected override void OnDestroy() => Helper.GUI.DestroyPanel<UIKingPanel>();

    /// <summary>Returns the hourly consumption by kind of resource, such as "1:100,2:50".</summary>
    public static string GetConsumption() =>
        string.Join(
            ',',
            (API.DataService.Running<ResourceInfoService>()?.ResourceList ?? []).Select(static stock =>
                string.Create(CultureInfo.InvariantCulture, $"{(int)stock.sType}:{stock.mHourConsume}")
            )
        );

    /// <summary>
    /// Opens the window. If the text with the consumption is empty, nothing happens.
    /// </summary>
    /// <param name="p">The index of the argument that contains the consumption, such as "1:100,2:50".</param>
    public void OnArmyConsume(int p, VarStore args)
    {
        strArmyConsume = args.GetString(p);
        if (strArmyConsume.Length > 0)
            OnPanelShow(CreateText());
    }

    void Refresh()
    {
        if (mPanel is { UIPrefab: not null } panel)
            panel.UpdateContent(CreateText());
    }

    /// <summary>
    /// Returns the text of the window: the holdings, and a line for each resource that the troops consume.
    /// </summary>
    string CreateText()
    {
        var sums = SumConsumption(strArmyConsume).ToDictionary(static sum => sum.Kind, static sum => sum.Amount);
        return ListHoldings()
            + "\n"
            + string.Join(
                '\n',
                Enumerable
                    .Range(1, consumptionKeys.Length)
                    .Select(kind => GetArmyConsume(kind, sums.GetValueOrDefault(kind)))
            );
    }

    /// <summary>
    /// Adds up the amounts by kind, in order of their first appearance. Invalid numbers count as 0, and entries that
    /// aren't pairs are ignored.
    /// </summary>
    public static List<(int Kind, int Amount)> SumConsumption(string text)
    {
        var pairs = text.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(static piece => piece.Split(':', StringSplitOptions.RemoveEmptyEntries))
            .Where(static pair => pair.Length == 2);
        var kinds = pairs.GroupBy(static pair => Tolerant.Int(pair[0]), static pair => Tolerant.Int(pair[1]));
        return [.. kinds.Select(static kind => (kind.Key, kind.Sum()))];
    }

    public string ListHoldings() => string.Join('\n', lineInfos.Select(static info => info.onCall(info)));

    /// <summary>
    /// Returns the text about what the troops consume of a resource in an hour, or an empty string if it is 0.
    /// </summary>
    /// <param name="key">The number of the resource, starting at 1.</param>
    public static string GetArmyConsume(int key, int value) =>
        value != 0 && key >= 1 && key <= consumptionKeys.Length
            ? API.Text.GetUIString(consumptionKeys[key - 1], value)
            : "";

    void OnPanelShow(string str)
    {
        mPanel = Helper.GUI.ShowPanel<UIKingPanel>(VarStores.Of(str));
        mPanel?.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, OnCloseHandler);
    }

    void OnCloseHandler(BubbleEventBase e) => API.UIService.Close(this);

    // ---------- not in use

    public void QueryCityCanArmyCount() => LordPanelService.QueryCityCanArmyCount();
}
