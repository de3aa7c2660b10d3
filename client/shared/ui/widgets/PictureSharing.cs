namespace Ordovan.GameLogic.UI;

/// <summary>Set in a layout on a button: shows friends elsewhere what is on the screen. The button is there where the platform can.</summary>
public sealed class PictureSharing : Component
{
    protected override void WhenCreated()
    {
        Owner.Get<CButton>()?.Clicked.Add(static () => API.UITools.ScreenShot(static (path, _) => Helper.Sdk.Abroad.SharePicture(path)));
        Owner.SetActive(Helper.Sdk?.Abroad.SharesPictures == true);
    }
}
