/*
 * Shows a reward text in a window that closes through its mask or its button. OnShow takes the
 * string from the arguments and falls back to an empty text without one.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Not in use. A text about a reward.</summary>
[Layout("PropRewardPanel")]
public sealed class PropRewardPanel : IPanel
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("RewardArea/BtnSure")]
    CButton mBtnSure = null!;

    [Child("RewardArea/Content")]
    CText mContent = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnSure.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mContent.text = varStore?.Get<string>() ?? "";
    }
}
