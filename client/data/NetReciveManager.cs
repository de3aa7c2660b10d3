/*
 * Accepts callbacks without storing them: registering only passes a note to Shell, and the other
 * methods do nothing.
 */
namespace Ordovan.GameLogic.Net;

public sealed class NetReciveManager
{
    public delegate void OnCustom(VarStore args);

    public void Init() { }
    public void Reset() { }
    public void Clear() { }
    public void Destroy() { }
    public void RegistCustomCallback(int iCustomCmd, OnCustom fnCallback) => Shell.Note("The receiver of game messages");
    public void UnRegistCustomCallback(int iCustomCmd, OnCustom fnCallback) { }
}
