/*
 * Adds no members of its own to what BaseHelper provides.
 */
namespace Ordovan.Core.Helpers;

public sealed class GlobalCacheHelper : BaseHelper;
