/*
 * Answers each property with a fixed value and holds no state.
 */
namespace Ordovan.GameLogic.Manager;

public sealed class RolePropertyManager
{
    public bool Inited => false;
    public int WorldType => 0;
    public bool IsNewWorld => WorldType > 1;
    public int LanguageType => 0;
    public int InnerCityStyle => 0;
    public int AncientID => 0;
    public int OrdovanStatus => 0;
    public List<int> NoviceRegion => [];

    /// <summary>
    /// World types 0 and 1 keep the name; type 2 would turn "Map" into "Map_NewWorld2".
    /// </summary>
    public string WorldIndex(string name) => WorldType is 0 or 1 ? name : $"{name}_NewWorld{WorldType}";
    public void Destroy() { }
}
