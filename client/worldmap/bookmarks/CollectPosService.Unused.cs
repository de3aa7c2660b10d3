namespace Ordovan.GameLogic.Service;

// Members that nothing in the client calls. Tests use some of them.
public sealed partial class CollectPosService
{
    public List<CollectPos> Datas => Rows;

    public bool Contains(int posX, int posY) => Record.Collected(posX, posY);

    /// <summary>Returns the index of a place's bookmark in the player's list, or -1 if the place has none.</summary>
    public int GetIndex(int posX, int posY) => Record.GetIndex(posX, posY);
}
