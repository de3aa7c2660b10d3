namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with the user agreement and the privacy policy, one at a time. Players accept them before they log in.
/// </summary>
[Layout("UserContractPanel")]
public sealed class UserContractPanel : IPanel
{
    const int ContractTab = 0;

    [Child("Window/Scroll")]
    ScrollView mScroll = null!;

    [Child("Window/Scroll/Content/Text")]
    CText contentTxt = null!;

    [Child("Window/btnClose")]
    CButton mCloseBtn = null!;

    [Child("Window/CToggleGroup")]
    CToggleGroup mCToggleGroup = null!;

    string mContactStr = "";
    string mPrivacyStr = "";
    int mIndex = ContractTab;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(OnClosePanel);
        mCToggleGroup.OnNotifyToggleOnEvent.Add(OnSelectToggle);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(null);
        ShowContract();
    }

    void ShowContract()
    {
        Helper.Asset.LoadAssetAsync(ResourceDefine.LanguagePath + "UserContract", (asset, _, _) =>
            ShowFile(asset, ref mContactStr)
        );
        Helper.Asset.LoadAssetAsync(ResourceDefine.LanguagePath + "PrivacyContract", (asset, _, _) =>
            ShowFile(asset, ref mPrivacyStr)
        );
    }

    void ShowFile(object? asset, ref string text)
    {
        if (asset is TextAsset file)
        {
            text = file.Text;
            Helper.Asset.UnLoadAsset(file);
        }
        else
            LogHelper.LogWarning("Config error , not found TaskString!");
        FreshUI();
    }

    void OnSelectToggle(CToggle toggle)
    {
        if (toggle.isOn)
            mIndex = toggle.ToggleIndex;
        FreshUI();
        // After a change between the user agreement and the privacy policy, begin at the top of the text.
        mScroll.NormalizedPosition = ScrollView.UpperLeft;
    }

    void FreshUI()
    {
        // The window may have been closed while the texts were loading.
        if (UIPrefab is { Alive: true })
            contentTxt.text = mIndex == ContractTab ? mContactStr : mPrivacyStr;
    }

    void OnClosePanel() => Close();
}
