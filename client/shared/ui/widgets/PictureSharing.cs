namespace Ordovan.GameLogic.UI;

/// <summary>
/// A component that makes a button of a layout share a screenshot outside of the game. The button is hidden on
/// platforms that can't do this.
/// </summary>
public sealed class PictureSharing : Component
{
    protected override void WhenCreated()
    {
        Owner
            .Get<CButton>()
            ?.Clicked.Add(static () =>
                API.UITools.ScreenShot(static (path, _) => Helper.Sdk.Abroad.SharePicture(path))
            );
        Owner.SetActive(Helper.Sdk?.Abroad.SharesPictures == true);
    }
}
