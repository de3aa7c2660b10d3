namespace Ordovan.GameLogic.UI;

// The buttons for the resources in the windows for levies.
public static partial class ResTradeHelper
{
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
