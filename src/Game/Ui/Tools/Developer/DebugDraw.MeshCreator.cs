/*
 * Builds the meshes of debug shapes by bending a divided cube. The three Create methods differ
 * only in the function they hand to Build, which lays out the six faces, divides their triangles,
 * moves the corners with that function and takes the normals from the moved corners. The two
 * corner lists and the cache are working state that Build clears at its start and shares with
 * addVertex and getMiddlePoint, so one creator can build several meshes in turn, but not at the
 * same time.
 */
using System.Collections.Generic;
using System.Linq;
using Engine.Visuals;

namespace DravGame;

public static partial class DebugDraw
{
    /// <summary>Creates meshes for debug shapes, with coordinates from −1 to 1, from a cube whose faces are divided as often as requested.</summary>
    public sealed class MeshCreator
    {
        /// <summary>Corners of each face of the cube. The first three form a triangle; the third, the fourth and the first form another.</summary>
        static readonly (Vec3 Position, Vec2 Place)[][] faces =
        [
            [At(-1, -1, 1, 1, 0), At(1, -1, 1, 0, 0), At(1, 1, 1, 0, 1), At(-1, 1, 1, 1, 1)],
            [At(1, -1, 1, 1, 0), At(1, -1, -1, 0, 0), At(1, 1, -1, 0, 1), At(1, 1, 1, 1, 1)],
            [At(1, -1, -1, 1, 0), At(-1, -1, -1, 0, 0), At(-1, 1, -1, 0, 1), At(1, 1, -1, 1, 1)],
            [At(-1, -1, -1, 1, 0), At(-1, -1, 1, 0, 0), At(-1, 1, 1, 0, 1), At(-1, 1, -1, 1, 1)],
            [At(1, 1, 1, 0, 0), At(1, 1, -1, 0, 1), At(-1, 1, -1, 1, 1), At(-1, 1, 1, 1, 0)],
            [At(1, -1, -1, 1, 1), At(1, -1, 1, 1, 0), At(-1, -1, 1, 0, 0), At(-1, -1, -1, 0, 1)],
        ];

        /// <summary>
        /// Entries of positions and uvs with the same index describe the same corner, so corners
        /// are added through addVertex alone.
        /// </summary>
        readonly List<Vec3> positions = [];
        readonly List<Vec2> uvs = [];
        readonly Dictionary<(int, int), int> middlePointIndexCache = [];

        public Mesh CreateCube(int subdivisions) => Build("Cube", subdivisions, static point => point);
        public Mesh CreateSphere(int subdivisions) => Build("Sphere", subdivisions, static point => point.Normalized);
        /// <summary>
        /// Pushes a corner out to distance 1 from the Y axis and keeps its height: (1, 1, 1)
        /// becomes about (0.71, 1, 0.71).
        /// </summary>
        public Mesh CreateCylinder(int subdivisions) => Build("Cylinder", subdivisions, static point => (point with { Y = 0 }).Normalized with { Y = point.Y });

        static (Vec3, Vec2) At(float x, float y, float z, float u, float v) => (new Vec3(x, y, z), new Vec2(u, v));

        Mesh Build(string name, int subdivisions, System.Func<Vec3, Vec3> form)
        {
            positions.Clear();
            uvs.Clear();
            middlePointIndexCache.Clear();
            var triangles = new List<(int A, int B, int C)>();
            foreach (var face in faces)
            {
                // Each face gets four corners of its own. Faces therefore share no normals, and
                // the cube's edges stay sharp.
                int first = positions.Count;
                foreach (var (position, place) in face) addVertex(position, place);
                triangles.Add((first, first + 1, first + 2));
                triangles.Add((first + 2, first + 3, first));
            }
            // Each round turns one triangle into four, so 3 rounds make 768 out of 12. A mesh has
            // 6 × (2^n + 1)² corners after n rounds: 25,350 for 6, but 99,846 for 7, which is more
            // than the ushort indices below can number.
            for (int i = 0; i < subdivisions; i++) triangles = [.. triangles.SelectMany(Divide)];
            Vec3[] points = [.. positions.Select(form)];
            return new Mesh(name)
            {
                Points = points,
                Normals = Normals(points, triangles),
                TexturePlaces = [.. uvs],
                Colours = [.. points.Select(static _ => uint.MaxValue)],
                Triangles = [.. triangles.SelectMany(static corner => new[] { (ushort)corner.A, (ushort)corner.B, (ushort)corner.C })],
            };
        }

        int addVertex(Vec3 p, Vec2 uv)
        {
            positions.Add(p);
            uvs.Add(uv);
            return positions.Count - 1;
        }

        /// <summary>Returns the corner that divides an edge of the mesh in its middle. The triangles on both sides of the edge share that corner.</summary>
        int getMiddlePoint(int p1, int p2)
        {
            // Neighbours can name their common edge in opposite directions. In the first face,
            // triangle (0, 1, 2) asks for (2, 0) and triangle (2, 3, 0) for (0, 2); sorting gives
            // both the same key and thus the same corner.
            var edge = p1 < p2 ? (p1, p2) : (p2, p1);
            if (!middlePointIndexCache.TryGetValue(edge, out int middle))
                middlePointIndexCache[edge] = middle = addVertex((positions[p1] + positions[p2]) * 0.5f, (uvs[p1] + uvs[p2]) * 0.5f);
            return middle;
        }

        IEnumerable<(int, int, int)> Divide((int A, int B, int C) corner)
        {
            // All four parts keep the turning direction of the divided triangle, on which the
            // direction of the normals depends.
            int ab = getMiddlePoint(corner.A, corner.B), bc = getMiddlePoint(corner.B, corner.C), ca = getMiddlePoint(corner.C, corner.A);
            return [(corner.A, ab, ca), (corner.B, bc, ab), (corner.C, ca, bc), (ab, bc, ca)];
        }

        static Vec3[] Normals(Vec3[] points, List<(int A, int B, int C)> triangles)
        {
            var normals = new Vec3[points.Length];
            foreach (var (a, b, c) in triangles)
            {
                // The cross product is as long as twice the triangle's area, so large triangles
                // count for more in a corner's sum. The first triangle of the cube gives (2, 0, 0)
                // × (2, 2, 0) = (0, 0, 4), which points outward.
                Vec3 normal = Vec3.Cross(points[b] - points[a], points[c] - points[a]);
                (normals[a], normals[b], normals[c]) = (normals[a] + normal, normals[b] + normal, normals[c] + normal);
            }
            return [.. normals.Select(static normal => normal.Normalized)];
        }
    }
}
