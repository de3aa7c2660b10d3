namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class CommonUIHelper
{
    /// <summary>
    /// Tells the player that the shop's products couldn't be loaded, and offers to load them again. Closes the shop
    /// window in both cases.
    /// </summary>
    public void ShowRetrieveProductsMsgBox<T>()
        where T : BaseService =>
        ShowMsgBox(
            API.Text.GetUIString("UI_GetProductsFailure"),
            MessageBoxType.OK_CANCEL,
            _ =>
            {
                Helper.shopHelper.RequestProductData();
                API.UIService.Close<T>();
            },
            cancelCall: _ => API.UIService.Close<T>(),
            titleContent: "UI_ShopPanel_Title"
        );

    static UISelCellData ChoiceOf<T>(string title, VarStore? args)
        where T : BaseService => new(title, () => API.UIService.Open<T>(args));

    /// <summary>Lets the player choose between two windows, each of which is opened with its own arguments.</summary>
    public void ShowSelUI<T1, T2>(string title1, VarStore? var1, string title2, VarStore? var2)
        where T1 : BaseService
        where T2 : BaseService => ShowChoices(ChoiceOf<T1>(title1, var1), ChoiceOf<T2>(title2, var2));

    public void ShowSelUI<T1, T2, T3>(
        string title1,
        VarStore? var1,
        string title2,
        VarStore? var2,
        string title3,
        VarStore? var3
    )
        where T1 : BaseService
        where T2 : BaseService
        where T3 : BaseService =>
        ShowChoices(ChoiceOf<T1>(title1, var1), ChoiceOf<T2>(title2, var2), ChoiceOf<T3>(title3, var3));

    public void ShowSelUI<T1, T2, T3, T4>(
        string title1,
        VarStore? var1,
        string title2,
        VarStore? var2,
        string title3,
        VarStore? var3,
        string title4,
        VarStore? var4
    )
        where T1 : BaseService
        where T2 : BaseService
        where T3 : BaseService
        where T4 : BaseService =>
        ShowChoices(
            ChoiceOf<T1>(title1, var1),
            ChoiceOf<T2>(title2, var2),
            ChoiceOf<T3>(title3, var3),
            ChoiceOf<T4>(title4, var4)
        );
}
