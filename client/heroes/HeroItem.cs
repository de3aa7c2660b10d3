/*
 * Ignores its arguments: Init only calls Shell.Note, and neither click nor CallBack is invoked.
 */
namespace Ordovan.GameLogic.UI;

public sealed class HeroItem : Component
{
    public void Init(Action? click) => Shell.Note("Hero cards");
    public void SetData(General? gen, bool showPhotoByGained, Action<bool, VarStore?>? CallBack = null) { }
    public void Destroy() { }
}
