using static Ordovan.GameLogic.Service.ACT_DYNAMIC_TYPE;

namespace Ordovan.GameLogic.Service;

/// <summary>The kinds of activities, by the numbers of the messages.</summary>
public enum ACT_DYNAMIC_TYPE
{
    DYNAMIC_ACT_TYPE_NONE, DYNAMIC_ACT_TYPE_LOGIN, DYNAMIC_ACT_TYPE_PAY_TOTAL, DYNAMIC_ACT_TYPE_PAY_DAILY, DYNAMIC_ACT_TYPE_COST_SILVER_TOTAL,
    DYNAMIC_ACT_TYPE_BATTLE, DYNAMIC_ACT_TYPE_PUBLIC_OFFICE, DYNAMIC_ACT_TYPE_VITALITY, DYNAMIC_ACT_TYPE_VITALITY2, ActiveTask, TreasureWelfare, FanliPart,
    OperationActivity, Rename, DoubleActivity, BigTreasureWelfare, CollectPart, RuinsBattle, WorldSingularity, BattleArena,
}

/// <summary>An entry of the menu.</summary>
public sealed record ActivityIndex(ACT_DYNAMIC_TYPE ActivityType, string ActivityName, RedPointType redpointType)
{
    public bool BeRed => API.RedPoint.GetRedResult(redpointType);
}

/// <summary>The window of all activities: a menu, and the page of the chosen one. Those whose page is still to come are not listed.</summary>
public sealed class OperationActivityService : WindowService<OperationActivityPanel>
{
    static readonly ActivityIndex[] menu =
    [
        new(ActiveTask, "UI_DailyActivity_05", RedPointType.RED_TYPE_VITALITYTASK),
        new(DYNAMIC_ACT_TYPE_LOGIN, "UI_LoginActivity_01", RedPointType.RED_TYPE_LOGIN_ACTIVITY),
    ];

    ActivityIndex chosen = menu[0];

    /// <summary>The activity to show first; none for any.</summary>
    protected override void OnStart(VarStore? varStore)
    {
        chosen = varStore?.GetCount() > 0 ? Find((ACT_DYNAMIC_TYPE)varStore.GetInt(0)) ?? menu[0] : menu[0];
        Listen(EventDefine.OnRedPointChange, _ => Shown?.InitMenuData(menu, chosen));
    }

    protected override OperationActivityPanel? ShowPanel(VarStore? varStore)
    {
        if (varStore is null || varStore.GetCount() == 0 || OpenDynamicFun((ACT_DYNAMIC_TYPE)varStore.GetInt(0))) return base.ShowPanel(varStore);
        // Who asked for one that is still to come stays where he is.
        API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_NotYet"));
        API.NextFrame.Add(1, _ => API.UIService.Close(this));
        return null;
    }

    protected override void OnPanel(OperationActivityPanel panel)
    {
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ => Shown?.InitMenuData(menu, chosen));
        panel.On(OperationActivityPanel.OnClickMenu, data => Choose(data.GetObject(0) as ActivityIndex));
    }

    static ActivityIndex? Find(ACT_DYNAMIC_TYPE type) => Array.Find(menu, entry => entry.ActivityType == type);

    public static bool OpenDynamicFun(ACT_DYNAMIC_TYPE type) => Find(type) is not null;

    public void SelectIndex(ACT_DYNAMIC_TYPE type) => Choose(Find(type));

    void Choose(ActivityIndex? entry)
    {
        if (entry is null) return;
        chosen = entry;
        Shown?.InitMenuData(menu, chosen);
    }
}
