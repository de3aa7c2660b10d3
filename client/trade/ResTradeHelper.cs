namespace Ordovan.GameLogic.UI;

/// <summary>Elements shared by the windows in which players choose a resource.</summary>
public static class ResTradeHelper
{
    /// <summary>The resources, in the order in which the windows show them.</summary>
    public static readonly ResType[] Kinds =
    [
        ResType.RESOURCE_TYPE_CROP,
        ResType.RESOURCE_TYPE_WOOD,
        ResType.RESOURCE_TYPE_STONE,
        ResType.RESOURCE_TYPE_METAL,
    ];

    /// <summary>
    /// Raised when the player exchanges resources. Values: the given <see cref="ResType"/>, its amount, and the wanted
    /// resource.
    /// </summary>
    public const int CLICK_SureTrade = 1;

    /// <summary>A button for a resource in an exchange, with the player's stock.</summary>
    public sealed class ChooseButtonInfo
    {
        [Child(".")]
        CButton mBtn = null!;

        [Child("imgSelected")]
        SceneObject mSelectObj = null!;

        [Child("txtResNum")]
        CText mlbNums = null!;

        public ResType mType { get; }

        public ChooseButtonInfo(SceneObject tab, ResType type, Action<ResType> choose)
        {
            Layouts.Bind(this, tab);
            mType = type;
            mBtn.Clicked.Add(() => choose(type));
        }

        public void SetNums(long amount) => mlbNums.text = Wording.Amount(amount);

        public void ShowSelected(bool isSelected) => mSelectObj.SetActive(isSelected);
    }

    /// <summary>A button for a resource in a levy, with its hourly yield and what the levy brings.</summary>
    public sealed class ForceResItem
    {
        [Child(".")]
        CButton mbtnClick = null!;

        [Child("imgSelected")]
        SceneObject selected = null!;

        [Child("txtYieldNum")]
        CText yield = null!;

        [Child("txtGainNum")]
        CText gain = null!;

        public ResType mResType { get; }
        public Vector3 Position => mbtnClick.Transform.Position;

        public ForceResItem(SceneObject tab, ResType type, Action<ResType> click)
        {
            Layouts.Bind(this, tab);
            mResType = type;
            mbtnClick.Clicked.Add(() => click(type));
        }

        public void SetAndShowValue(long yieldPerHour, long gainOfLevy)
        {
            yield.text = Wording.FullAmount(yieldPerHour);
            gain.text = Wording.FullAmount(gainOfLevy);
        }

        public void SetSelectObjShow(bool show) => selected.SetActive(show);
    }
}
