namespace Ordovan.GameLogic.Tools;

/// <summary>Not in use. Cuts sprites out of an atlas, for widgets that can only show a whole texture.</summary>
public static partial class SatkAtlasSpriteExtractor
{
    /// <summary>
    /// A cut sprite with its own texture, material and object. The code that shows it must release it at the end.
    /// </summary>
    public sealed class SpriteEntry(AtlasItem item)
    {
        public string Name => item.Name;
        public Vector4 Border => item.Border;
        public Vector4 Padding => item.Padding;

        /// <summary>The area of the cut image.</summary>
        public Rect Area { get; private set; }

        public Texture? tex { get; private set; }
        public Material? tempMat { get; private set; }
        public SceneObject? tempGO { get; private set; }

        /// <summary>Whether the texture, the material and the object exist.</summary>
        public bool temporaryTexture => tex is not null;

        // ---------- not in use

        public void SetTexture(Color32[] newPixels, int newWidth, int newHeight, Material mat)
        {
            Release();
            Area = new(0, 0, newWidth, newHeight);
            tex = new Texture(newWidth, newHeight) { Name = item.Name };
            tex.SetAll(newPixels);
            tex.Apply();
            tempMat = new(mat) { Main = tex };
            tempGO = new SceneObject(item.Name);
            tempGO.Add<MeshRenderer>().SharedMaterial = tempMat;
        }

        public void Release()
        {
            EngineObject.DestroyNow(tempGO);
            EngineObject.DestroyNow(tempMat);
            EngineObject.DestroyNow(tex);
            tempGO = null;
            tempMat = null;
            tex = null;
        }
    }
}
