namespace Ordovan.GameLogic.UI;

/// <summary>Elements shared by the windows in which players choose a resource.</summary>
public static class ResTradeHelper
{
    /// <summary>
    /// The event for an exchange. Values: the given <see cref="ResType"/>, its amount as long, the wanted one.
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

        public ChooseButtonInfo(SceneObject tab, ResType kind, Action<ResType> choose)
        {
            Layouts.Bind(this, tab);
            mType = kind;
            mBtn.Clicked.Add(() => choose(kind));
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

        public ForceResItem(SceneObject tab, ResType kind, Action<ResType> click)
        {
            Layouts.Bind(this, tab);
            mResType = kind;
            mbtnClick.Clicked.Add(() => click(kind));
        }

        public void SetAndShowValue(long yields, long gains) =>
            (yield.text, gain.text) = (Wording.FullAmount(yields), Wording.FullAmount(gains));

        public void SetSelectObjShow(bool show) => selected.SetActive(show);
    }
}
