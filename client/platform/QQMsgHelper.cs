namespace Ordovan.Core.Helpers;

/// <summary>A shell: answers empty until the game runs in a partner's game hall.</summary>
public sealed class QQMsgHelper : BaseHelper, IUpdate
{
    public override int Prior => SystemPrior.PRIOR_NORMAL;
    public void Update() { }
    public string openID => "";
    public string openKey => "";
    public string pfkey => "";
    public void GameExit() { }
    public void OpenPayUrl(string param) { }
}
