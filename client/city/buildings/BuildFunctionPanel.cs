namespace Ordovan.GameLogic.UI;

/// <summary>The buttons that float below a building and follow it on the screen.</summary>
[Layout("BuildFunctionPanel")]
public sealed class BuildFunctionPanel : IPanel
{
    /// <summary>Raised when the player clicks a function of the building, with its id.</summary>
    public const int OnClickItemFunc = 1001;

    [Child("BG")]
    CButton mClose = null!;

    [Child("Root")]
    SceneObject mRoot = null!;

    [Child("Root/Item")]
    SceneObject mTempItem = null!;

    /// <summary>The position of the buttons relative to the foot of the building, in units of the scene.</summary>
    static readonly Vector3 buttonOffset = new(0, -0.7f, 0);

    readonly List<BuildFunction> mFunctions = [];

    /// <summary>Returns whether one of the buttons covers this part of the screen.</summary>
    public bool Covers(Rect area)
    {
        if (Canvas is not { } canvas)
            return false;
        foreach (var function in mFunctions)
            if (SceneSign.DoOverlap(area, SceneSign.AreaOf(function.Box, canvas.Camera)))
                return true;
        return false;
    }

    public override void OnStart()
    {
        base.OnStart();
        mTempItem.SetActive(false);
        mClose.Clicked.Add(Close);
    }

    /// <param name="Foot">The position of the building's foot in the city.</param>
    public sealed record Arguments(Vector3 Foot, List<InnerCityBuildFuncInfo> Functions);

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<Arguments>() is not { } menu)
        {
            Clear();
            return;
        }
        Fill(menu.Functions);
        (mRoot.Get<LookAtBuild>() ?? mRoot.Add<LookAtBuild>()).Init(menu.Foot + buttonOffset, Canvas);
    }

    public void Fill(List<InnerCityBuildFuncInfo> rows)
    {
        Clear();
        foreach (var row in rows)
            CreateButton(row);
    }

    public override void OnDestroy()
    {
        Clear();
        base.OnDestroy();
    }

    void CreateButton(InnerCityBuildFuncInfo row)
    {
        if (Helper.Asset.Instantiate(mTempItem, mTempItem.Transform.Parent) is not { } item)
            return;
        item.Name = $"Func_{row.FuncID}_{mFunctions.Count}";
        item.SetActive(true);
        var button = new BuildFunction(item, row, id => Raise(OnClickItemFunc, id));
        button.Start();
        mFunctions.Add(button);
    }

    void Clear()
    {
        foreach (var function in mFunctions)
            function.Destroy();
        mFunctions.Clear();
    }
}

/// <summary>One button of a building's menu.</summary>
public sealed class BuildFunction(SceneObject mRoot, InnerCityBuildFuncInfo mInfo, Action<int> mOnClickItem)
{
    const int IconSize = 44;

    public CanvasRect Box => (CanvasRect)mRoot.Transform;

    [Child("Bg")]
    CButton mFuncBtn = null!;

    [Child("Icon")]
    CImage mFuncIcon = null!;

    [Child("imgTxt")]
    CText mImgText = null!;

    public void Start()
    {
        Layouts.Bind(this, mRoot);
        mFuncBtn.Clicked.Add(() => mOnClickItem(mInfo.FuncID));
        mFuncIcon.ChangeSprite(mInfo.FuncIcon);
        API.UITools.AdjustRectEnclosure(mFuncIcon, IconSize);
        mImgText.text = API.Text.GetUIString(mInfo.FuncName);
    }

    public void Destroy() => EngineObject.Destroy(mRoot);
}
