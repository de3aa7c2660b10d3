namespace Ordovan.GameLogic.UI;

/// <summary>Pieces of the windows in which a player chooses among resources.</summary>
public static class ResTradeHelper
{
    /// <summary>One resource of a forced collection: what it yields, and what the player gets now.</summary>
    public sealed class ForceResItem
    {
        [Child(".")] CButton mbtnClick = null!;
        [Child("imgSelected")] SceneObject selected = null!;
        [Child("txtYieldNum")] CText yield = null!;
        [Child("txtGainNum")] CText gain = null!;

        public ResType mResType { get; }
        public Vector3 Position => mbtnClick.Transform.Position;

        public ForceResItem(SceneObject tab, ResType kind, Action<ResType> click)
        {
            Layouts.Bind(this, tab);
            mResType = kind;
            mbtnClick.Clicked.Add(() => click(kind));
        }

        public void SetAndShowValue(long yields, long gains) => (yield.text, gain.text) = (yields.ToString(), gains.ToString());
        public void SetSelectObjShow(bool show) => selected.SetActive(show);
    }
}
