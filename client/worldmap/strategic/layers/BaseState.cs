namespace Ordovan.GameLogic.Tools;

/// <summary>
/// A layer of the strategic map, such as who holds what or what is explored. It keeps a table of colours by id up to
/// date, which the materials of the map's pieces read.
/// </summary>
public abstract partial class BaseState
{
    readonly Dictionary<Material, int> waitMaterials = [];

    public Texture? texture { get; private set; }

    public virtual void Start() { }

    public virtual void Stop() { }

    public virtual void Destroy() { }

    /// <summary>Loads the table of colours, or brings it up to date.</summary>
    public abstract void UpdateState();

    protected void SetTexture2d(Texture? table)
    {
        if (table is null)
            return;
        texture = table;
        SetMaterialLoaded();
    }

    /// <summary>Gives the table to a material, either now or as soon as the table has been created.</summary>
    public void SetMaterial(Material material, int property)
    {
        if (texture is null)
            waitMaterials.TryAdd(material, property);
        else
            material.Set(property, texture);
    }

    void SetMaterialLoaded()
    {
        foreach (var (material, property) in waitMaterials)
            material.Set(property, texture);
        waitMaterials.Clear();
    }

    protected void SetColors(MapTools.UnitMap colors) => MapTools.SetColors(texture, colors);

    protected void ClearTexture()
    {
        texture?.SetAll(MapTools.NoColors);
        texture?.Apply();
    }
}
