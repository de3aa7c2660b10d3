namespace Ordovan.GameLogic.UI;

/// <summary>A page below the selected menu entry. It owns its scene object, which is a copy, and destroys it.</summary>
[Layout("ChooseServerMenuCell", "MenuItems/Item")]
public sealed class MenuItem(SceneObject go) : ISubUI(go)
{
    /// <summary>Raised with the data of the page that was clicked.</summary>
    public const int MenuItemClickEvent = 20001;

    [Child("CheckMark")]
    CImage mCheckMark = null!;

    [Child("PageName")]
    CText mPageName = null!;

    [Child("Bg")]
    CButton mBtn = null!;

    public ChooseServerPanel.ServerItem? mServerItem { get; private set; }

    public bool Selected
    {
        get;
        set
        {
            field = value;
            mCheckMark.Owner.SetActive(value);
        }
    }

    public override void OnStart()
    {
        mBtn.Clicked.Add(BtnClick);
        base.OnStart();
    }

    public void SetData(ChooseServerPanel.ServerItem? page)
    {
        if (page is null)
            return;
        mServerItem = page;
        mPageName.text = page.Text;
    }

    public override void OnDestroy()
    {
        EngineObject.DestroyNow(gameObject!);
        base.OnDestroy();
    }

    void BtnClick() => Raise(MenuItemClickEvent, mServerItem);
}
