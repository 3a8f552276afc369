namespace Velmora.Content;

/// <summary>Keeps the resources folder of a program equal to content/resources: SVGs as PNGs, all else as it is.</summary>
public static class ResourceFolder
{
    /// <summary><paramref name="made"/> keeps finished pictures; progress is that of <see cref="PictureBuilder"/>.</summary>
    public static void Update(string content, string folder, string made, Action<int, int>? progress = null)
    {
        var files = Directory.GetFiles(content, "*", SearchOption.AllDirectories);
        var pictures = PictureBuilder.Build(files.Where(f => f.EndsWith(".svg")), made, progress);
        var wanted = new HashSet<string>();
        foreach (var file in files)
        {
            var source = new FileInfo(pictures.GetValueOrDefault(file, file));
            var place = new FileInfo(Path.Combine(folder, Path.ChangeExtension(Path.GetRelativePath(content, file), source.Extension)));
            wanted.Add(place.FullName);
            // a copy keeps the time of its source
            if (place.Exists && place.Length == source.Length && place.LastWriteTimeUtc == source.LastWriteTimeUtc)
                continue;
            place.Directory!.Create();
            source.CopyTo(place.FullName, overwrite: true);
        }
        foreach (var old in Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(f => !wanted.Contains(Path.GetFullPath(f))))
            File.Delete(old);
    }
}
