namespace Ordovan.GameLogic.UI;

/// <summary>
/// Not in use: a window of its own for the daily login gifts. Players find them among the activities, in
/// <see cref="LoginActivityPart"/>.
/// </summary>
[Layout("LoginActivityPanel")]
public sealed class LoginActivityPanel : IPanel
{
    [Child("UIFrame/Close")]
    CButton mCloseBtn = null!;

    [Child("LoginActivityPart")]
    SceneObject mPart = null!;

    LoginActivityPart? gifts;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        gifts = new(mPart);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        gifts?.Open(null);
    }

    public override void OnDestroy()
    {
        gifts?.OnDestroy();
        base.OnDestroy();
    }
}
