/*
 * Builds a VarStore from loose values: the runtime type of each one selects the Add method, and
 * the argument order becomes the index order. Readers should request the stored type, because
 * internal builds log an error and return a default instead of converting.
 */
using System.Globalization;

namespace Ordovan.Core.Var;

/// <summary>Creates value lists. See <see cref="VarStore"/>.</summary>
public static class VarStores
{
    /// <summary>Creates a list of these values. The type of each element depends on its value.</summary>
    public static VarStore Of(params ReadOnlySpan<object?> values)
    {
        var store = VarStore.CreateVarStore();
        foreach (var value in values)
            switch (value)
            {
                case int v:
                    store.AddInt(v);
                    break;
                // Coordinates are ushort values, but all readers expect an int.
                case ushort v:
                    store.AddInt(v);
                    break;
                case long v:
                    store.AddInt64(v);
                    break;
                case bool v:
                    store.AddBool(v);
                    break;
                case float v:
                    store.AddFloat(v);
                    break;
                case double v:
                    store.AddDouble(v);
                    break;
                case short v:
                    store.AddShort(v);
                    break;
                case byte v:
                    store.AddByte(v);
                    break;
                case UniqueID v:
                    store.AddUniqueID(v);
                    break;
                case string v:
                    store.AddString(v);
                    break;
                // A plain string is stored as VT_STRING, so a text that must be VT_WIDESTR has to
                // be wrapped.
                case WideText v:
                    store.AddWideStr(v.Value);
                    break;
                case Vector3 v:
                    store.AddVector3(v);
                    break;
                case Delegate v:
                    store.AddDelegate(v);
                    break;
                case Enum v:
                    // A boxed enum doesn't match the int case, even if int is its underlying type.
                    // VarStore.Get reads enums with GetInt, hence the int here. A value beyond the
                    // int range throws an OverflowException.
                    store.AddInt(Convert.ToInt32(v, CultureInfo.InvariantCulture));
                    break;
                default:
                    // Null matches no type pattern and ends here, as do unlisted types such as
                    // uint or byte[].
                    store.AddObject(value);
                    break;
            }
        return store;
    }
}
