namespace Ordovan.GameLogic.UI;

/// <summary>Elements shared by the windows in which players choose a resource.</summary>
public static partial class ResTradeHelper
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
}
