namespace Ordovan.GameLogic.UI;

[Layout("OperationActivityPanel")]
public sealed class OperationActivityPanel() : IPanel("OperationActivityPanel")
{
    public const int OnClickMenu = 10001;

    [Child("btnClose")] CButton mClose = null!;
    [Child("Left/LeftScroll")] LoopVerticalScrollRect mMenu = null!;
    [Child("Vitality")] SceneObject mVitality = null!;
    [Child("LoginActivityPart")] SceneObject mLogin = null!;

    readonly Dictionary<ACT_DYNAMIC_TYPE, ISubUI> pages = [];
    ACT_DYNAMIC_TYPE open;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mMenu.SetCellClass<ActivityMenuLoopScrollItem>();
        mMenu.On<ActivityIndex>(OnClickMenu, entry => DispatchEvent(new BubbleEvent(OnClickMenu, VarStores.Of(entry))));
        pages[ACT_DYNAMIC_TYPE.ActiveTask] = new SubVitalityPart(mVitality);
        pages[ACT_DYNAMIC_TYPE.DYNAMIC_ACT_TYPE_LOGIN] = new LoginActivityPart(mLogin);
    }

    public void InitMenuData(IReadOnlyList<ActivityIndex> menu, ActivityIndex chosen)
    {
        mMenu.SetObjectsToFill(menu.Select(entry => new MenuEntry(entry, entry == chosen)).ToList());
        mMenu.RefillCells();
        if (open == chosen.ActivityType) return;
        open = chosen.ActivityType;
        foreach (var (type, page) in pages)
            if (type == open) page.Open(null);
            else page.Active = false;
    }

    public override void OnHide()
    {
        open = ACT_DYNAMIC_TYPE.DYNAMIC_ACT_TYPE_NONE;
        base.OnHide();
    }

    public override void OnDestroy()
    {
        foreach (var page in pages.Values) page.OnDestroy();
        mMenu.ClearCells(true);
        base.OnDestroy();
    }
}

public sealed record MenuEntry(ActivityIndex Activity, bool Chosen);

[Layout("ActivityMenuLoopScrollItem")]
public sealed class ActivityMenuLoopScrollItem : ScrollCellBase
{
    [Child("BtnActivity")] CButton mButton = null!;
    [Child("BtnActivity/imgSelected")] SceneObject mSelected = null!;
    [Child("BtnActivity/Text")] CText mName = null!;
    [Child("BtnActivity/RedPoint")] SceneObject mRedPoint = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() =>
        {
            if (m_data is MenuEntry entry) DispatchEvent(new BubbleEvent(OperationActivityPanel.OnClickMenu, VarStores.Of(entry.Activity)));
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not MenuEntry entry) return;
        mName.text = API.Text.GetStringPlus(entry.Activity.ActivityName);
        mSelected.SetActive(entry.Chosen);
        mRedPoint.SetActive(entry.Activity.BeRed);
    }
}
